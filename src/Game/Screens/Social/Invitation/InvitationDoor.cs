using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;
using static Brix.Widgets;

namespace Brix.Q5;

/// <summary>The invitation as it looks: the friends who wait, the gift, and one button.</summary>
internal sealed class InvitationDoor() : Door("Invitation", DoorKind.Popup)
{
    /// <summary>The gift comes back every day.</summary>
    public override bool Kept => false;

    public override SceneObject Build()
    {
        SceneObject popup = Popup(Words.Of("화면/메뉴/초대"),
            Well(
                Icon("face_archer", 150),
                Icon("face_hero", 190),
                Icon("face_healer", 150)).Aligned(.5f, .5f).Height(240),
            Heading(Words.Of("초대/안내")).Heavy(false).Center(),
            Line(0, GoodsLine().Get(out GoodsList gift)).Aligned(.5f, .5f),
            Primary(Words.Of("초대/복사")).Named("Invite").Height(112).Get(out Button invite).Get(out Label caption));

        GameInvites invites = popup.Add<GameInvites>(i => (i.linkref, i.Okbtn) = (DataReference.Parse("String/초대/글"), invite));
        gift.Show(Data.Root.Dictionary("Manager", true).List("친구초대보상", true));
        invites.onTaken.Bind(() => caption.Text = Words.Of("초대/받음"));
        invite.Clicked.Bind(invites.OnInviteClick);
        invite.Clicked.Bind(() => Toast.Show(Words.Of("초대/복사됨")));
        return popup;
    }
}
