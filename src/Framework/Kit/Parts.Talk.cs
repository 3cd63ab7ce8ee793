using Engine;

namespace Brix.Kit;

public static partial class Parts
{
    private const float WidestTalk = 720;

    /// <summary>What a figure of the field says; the tail points to it.</summary>
    public static SceneObject Bubble(string text) =>
        Spoken("bubble", text, TextKind.Body, Look.Color.TextOnCream, new(40, 22, 40, 42)).Heavy().Aligned(.5f, .5f);

    public static SceneObject Tooltip(string text) =>
        Spoken("tooltip", text, TextKind.Body, Look.Color.TextOnCream, new(30, 16, 30, 34)).Heavy().Aligned(.5f, .5f);

    public static SceneObject ChatOther(string text, TextKind kind = TextKind.Heading) =>
        Spoken("chat_other", text, kind, Look.Color.TextMain, new(38, 15, 34, 17)).Heavy(false).Plain();

    public static SceneObject ChatMe(string text, TextKind kind = TextKind.Heading) =>
        Spoken("chat_me", text, kind, Look.Color.TextMain, new(28, 15, 44, 17)).Heavy(false).Plain();

    /// <summary>
    /// A line of another player: his face, beside it the words, and above them his name and what else is told.
    /// </summary>
    public static SceneObject ChatLine(SceneObject face, SceneObject words, params ReadOnlySpan<SceneObject?> above) =>
        Line(14,
            face,
            Column(6,
                Line(14, above).Padded(new(10, 0, 0, 0)),
                Line(0, words)).GrowX()).Aligned(0, 0).Named("Chat");

    /// <summary>A line of one's own: on the right, its age above.</summary>
    public static SceneObject OwnChatLine(SceneObject words, SceneObject age) =>
        Column(6,
            Line(0, age).Aligned(1, .5f).Padded(new(0, 0, 16, 0)),
            Line(0, words).Aligned(1, .5f)).Named("Chat");

    /// <summary>A text that grows with its words up to a width, then breaks.</summary>
    private static SceneObject Spoken(string frame, string text, TextKind kind, Color color, Margins margins)
    {
        SceneObject words = Text(text, kind, color);
        // Without a least width, one endless word would stretch it.
        words.Add<LayoutItem>(i =>
        {
            i.MinWidth = 0;
            i.MaxWidth = WidestTalk - margins.Left - margins.Right;
        });
        return Beside(frame, "Talk", 0, margins, words);
    }
}
