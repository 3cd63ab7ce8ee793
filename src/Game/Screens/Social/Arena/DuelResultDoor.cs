using Brix.Kit;
using Brix.Q5;
using Engine;
using static Brix.Kit.Parts;
using static Brix.Widgets;

namespace Brix;

/// <summary>The result of a duel as it looks. The arena spawns its own.</summary>
internal sealed class DuelResultDoor() : Door("DuelResult", DoorKind.Popup)
{
    public override bool Kept => false;

    public static SceneObject Window()
    {
        SceneObject popup = Popup("",
            Strip(Content.Sprite("look/thumbs/ThumbPodium"), 320).Holding(
                Fighter(out Image ownFace, out Label ownName),
                Column(Look.Space.Tight,
                    Display("", Look.Color.Gold).Saying("String/필드표시/승리").Center().Unbroken().Halo()
                        .Get(out SceneObject won),
                    Display("", Look.Color.TextSoft).Saying("String/아레나/패배").Center().Unbroken().Halo()
                        .Get(out SceneObject lost),
                    Heading("VS").Center().Halo()).Width(200),
                Fighter(out Image otherFace, out Label otherName)),
            Display("").Center().Get(out Label points),
            GoodsGrid().Padded(new(0, Look.Space.Tight)).Get(out GoodsList goods),
            Primary("").Saying("String/화면/버튼/확인").Named("Confirm").Height(104).Get(out Button confirm))
            .Saying("String/아레나/대결결과").Named("DuelResult").Popping().Get(out PopupWindow window);
        popup.Add(new ArenaRewardResult
        {
            Titleobjs = [won, lost],
            UserPointText = points,
            Item = goods,
            UserNames = [ownName, otherName],
            Icons = [ownFace, otherFace],
        });
        window.onShown.Bind(() => Swell.Play(points.Object, won.Active ? "reward" : "coins"));
        confirm.Clicked.Bind(window.Close);
        return popup;
    }

    public override SceneObject Build() => Window();

    public override void OpenSample()
    {
        Doors.Get<ArenaRewardResult>(Name).SetData([true, 25L, "보석", 10L]);
        Doors.Open(Name);
    }

    private static SceneObject Fighter(out Image face, out Label name) =>
        Column(Look.Space.Tight,
            Line(0, Icon("face_hero", 190).Get(out face)).Aligned(.5f, .5f),
            RankingParts.Name(out name, kind: TextKind.Body).Center().Halo()).GrowX();
}
