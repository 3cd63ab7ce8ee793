using Brix.Kit;
using Brix.Q5;
using Engine;
using static Brix.Kit.Parts;
using static Brix.Widgets;

namespace Brix;

/// <summary>The result of a day or season as it looks. The arena spawns its own.</summary>
internal sealed class ArenaResultDoor() : Door("ArenaResult", DoorKind.Popup)
{
    public override bool Kept => false;

    public static SceneObject Window()
    {
        SceneObject popup = Popup("",
            Strip(Content.Sprite("look/thumbs/ThumbPodium"), 360).Holding(
                Column(Look.Space.Tight,
                    Line(0, Icon("IconGrade00", 220).Get(out Image badge)).Aligned(.5f, .5f),
                    Display("", Look.Color.Gold).Center().Halo().Get(out Label place)).GrowX()),
            GoodsGrid().Padded(new(0, Look.Space.Tight)).Get(out GoodsList goods),
            Primary(Words.Of("화면/버튼/확인")).Named("Confirm").Height(104).Get(out Button confirm))
            .Named("ArenaResult").Get(out Label title).Popping().Get(out PopupWindow window);
        popup.Add(new ArenaResult { TitleTxt = title, RankTxt = place, Grade = badge, Item = goods });
        window.onShown.Bind(() => Swell.Play(badge.Object, "reward"));
        confirm.Clicked.Bind(window.Close);
        return popup;
    }

    public override SceneObject Build() => Window();

    public override void OpenSample()
    {
        Doors.Get<ArenaResult>(Name).SetData(isday: false, rank: 12);
        Doors.Open(Name);
    }
}
