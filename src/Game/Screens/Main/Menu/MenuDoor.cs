using Brix.Kit;
using Brix.Q5;
using Engine;
using static Brix.Kit.Parts;

namespace Brix.UI;

/// <summary>
/// The list behind the last side button: the doors that have no button of their own, and the choice of the camera.
/// </summary>
internal sealed class MenuDoor() : Door("Menu", DoorKind.Popup)
{
    private const float TileHeight = 232, Picture = 128;

    public override SceneObject Build()
    {
        Menu menu = MainScreen.Instance!.Control(Name).Get<Menu>()!;
        SceneObject popup = Popup(Text("메뉴"),
            Cells(3, TileHeight, Look.Space.Gap,
                Entry("Roulette", "menu_roulette", "룰렛").Dotted("Menu/Roulette", RouletteDoor.GuideDot),
                Entry("Ranking", "menu_ranking", "랭킹"),
                Entry("Invitation", "menu_invite", "초대").Dotted("Menu/Invitation"),
                Entry("Notices", "menu_notice", "공지"),
                Entry("Settings", "menu_settings", "설정").Dotted(SettingsDoor.GuideDot),
                menu.HasCommunity ? Tile("menu_chat", "커뮤니티", menu.OnCommunityBtn).Named("Community") : null,
                Tile(Switch().Named("Camera").Get(out Toggle camera), "가까이").SwitchedAnywhere()));

        menu.cameraToggle = camera;
        return popup;
    }

    private static string Text(string key) => Words.Of("화면/메뉴/" + key);

    private SceneObject Entry(string door, string icon, string text) =>
        Tile(icon, text, () => Doors.GoOn(Name, door)).Named(door);

    private static SceneObject Tile(string icon, string text, Action click) =>
        Tile(Icon(icon, Picture), text).Clickable(click);

    private static SceneObject Tile(SceneObject picture, string text) =>
        Row(
            Column(Look.Space.Tight,
                Line(0, picture).Aligned(.5f, .5f).Height(Picture),
                Heading(Text(text)).Center()).GrowX()).Padded(new(Look.Space.Tight, 0));
}
