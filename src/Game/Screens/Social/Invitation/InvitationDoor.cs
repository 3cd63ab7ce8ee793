/*
 * Builds the invitation popup and wires its one button to a GameInvites component. A click shares
 * the text, and the gift is asked for once that reports back or the player returns. When the gift
 * is taken, GameInvites locks the button and raises onTaken, which changes the caption. The locked
 * button still shares, but without asking for the gift again.
 */
using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;
using static Brix.Widgets;

namespace Brix.Q5;

/// <summary>The invitation as it looks: the friends who wait, the gift, and one button.</summary>
internal sealed class InvitationDoor() : Door("Invitation", DoorKind.Popup)
{
    private const float StripHeight = 320;

    /// <summary>The gift comes back every day.</summary>
    public override bool Kept => false;

    public override string[] Dots => ["Menu/Invitation"];

    public override SceneObject Build()
    {
        SceneObject popup = Popup(Words.Of("화면/메뉴/초대"),
            Scenery("meadow", ("archer", "healer"), StripHeight, Title(Words.Of("초대/머리")), ""),
            Row(
                Heading(Words.Of("초대/안내")).Heavy(false).GrowX(),
                GoodsLine().Get(out GoodsList gift)).Height(GoodsSize + 2 * Look.Space.RowPad),
            Primary(Words.Of("초대/복사")).Named("Invite").Height(112).Get(out Button invite).Get(out Label caption));

        GameInvites invites = popup.Add(new GameInvites
        {
            linkref = DataReference.Parse("String/초대/글"),
            Okbtn = invite,
        });
        gift.Show(Data.Root.Dictionary("Manager", true).List("친구초대보상", true));
        invites.onTaken.Bind(() => caption.Text = Words.Of("초대/받음"));
        popup.Add<DayChange>().onNewDay.Bind(() =>
        {
            // The caption is reset first because Offer can raise onTaken at once, while the gift's
            // mask is still set, and the "taken" caption must then win.
            caption.Text = Words.Of("초대/복사");
            invites.Offer();
        });
        invite.Clicked.Bind(invites.OnInviteClick);
        invite.Clicked.Bind(TellCopied);
        invite.Object.WhenLocked(() =>
        {
            invites.InviteAgain();
            TellCopied();
        });
        return popup;

        static void TellCopied() => Toast.Show(Words.Of("초대/복사됨"));
    }
}
