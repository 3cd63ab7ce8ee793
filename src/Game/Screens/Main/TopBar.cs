using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

/// <summary>Who the player is, and what he owns, along the upper edge.</summary>
internal static class TopBar
{
    private static readonly Dictionary<string, string> faces = new()
    {
        ["A"] = "face_hero",
        ["B"] = "face_boat",
        ["C"] = "face_healer",
        ["D"] = "face_archer",
        ["E"] = "face_guard",
        ["F"] = "face_scholar",
        ["G"] = "face_beekeeper",
    };

    public static SceneObject Make()
    {
        SceneObject bar = Line(14,
            Chip(
                Cell(0, faces.GetValueOrDefault(BlackboardQ5.IconName(Player.User), "face_hero"), size: 84),
                Column(0,
                    Heading("").Plain().Unbroken().Showing("User/Nickname"),
                    Body("", Look.Color.Gold).Heavy().Unbroken().Showing("Lv.{0}", new DataSerialize.DataString("User/LV")))).Height(96),
            Space(),
            Good("gold", "User/골드"),
            Good("gem", "User/보석"));
        Rect place = Look.Layout("topBar");
        RectTransform rect = bar.Free().Rect!;
        (rect.AnchorMin, rect.AnchorMax) = (new(0, 1), new(1, 1));
        (rect.OffsetMin, rect.OffsetMax) = (new(place.X, -place.YMax), new(-place.X, -place.Y));
        return Layers(bar).Cover();
    }

    private static SceneObject Good(string icon, string path) =>
        Chip(Icon(icon, 56), Heading("").Unbroken().Right().AtLeast(140).Counting(path));
}
