using Engine;

namespace Brix.Kit;

public static partial class Parts
{
    private const float WidestTalk = 720;

    /// <summary>What a figure of the field says; the tail points to it.</summary>
    public static SceneObject Bubble(string text) => Spoken("bubble", text, TextKind.Body, Look.Color.TextOnCream, new(40, 22, 40, 42)).Heavy().Aligned(.5f, .5f);

    public static SceneObject Tooltip(string text) => Spoken("tooltip", text, TextKind.Body, Look.Color.TextOnCream, new(30, 16, 30, 34)).Heavy().Aligned(.5f, .5f);

    public static SceneObject ChatOther(string text, TextKind kind = TextKind.Heading) => Spoken("chat_other", text, kind, Look.Color.TextMain, new(38, 15, 34, 17)).Heavy(false).Plain();

    public static SceneObject ChatMe(string text, TextKind kind = TextKind.Heading) => Spoken("chat_me", text, kind, Look.Color.TextMain, new(28, 15, 44, 17)).Heavy(false).Plain();

    /// <summary>A line of another player: face with grade, name and age above, the words beside.</summary>
    public static SceneObject ChatLine(string face, int grade, string name, string about, string text) =>
        Line(14,
            Framed("cell_empty", "Face",
                Icon(face, 84).Pin(.5f, .5f),
                Tag($"{grade}", Look.Grades[grade - 1].Color).Size(44).Padded(default).Aligned(.5f, .5f).Pin(1, 1, 8, 10)).Size(104),
            Column(6,
                Line(14,
                    Text(name, TextKind.Small, Look.Color.TextSoft).Heavy().Plain().Unbroken().Named("Name"),
                    Text(about, TextKind.Small, Look.Color.TextOff).Unbroken().Named("About")).Padded(new(10, 0, 0, 0)),
                Line(0, ChatOther(text))).GrowX()).Aligned(0, 0).Named("Chat");

    /// <summary>A line of one's own: on the right, its age above.</summary>
    public static SceneObject ChatLine(string about, string text) =>
        Column(6,
            Line(0, Text(about, TextKind.Small, Look.Color.TextOff).Right().GrowX()).Padded(new(0, 0, 16, 0)),
            Line(0, ChatMe(text)).Aligned(1, .5f)).Named("Chat");

    /// <summary>A text that grows with its words up to a width, then breaks.</summary>
    private static SceneObject Spoken(string frame, string text, TextKind kind, Color color, Margins margins)
    {
        SceneObject words = Text(text, kind, color);
        words.Add<LayoutItem>(i => i.MaxWidth = WidestTalk - margins.Left - margins.Right);
        return Beside(frame, "Talk", 0, margins, words);
    }
}
