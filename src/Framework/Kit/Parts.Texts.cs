using Engine;

namespace Brix.Kit;

public static partial class Parts
{
    public static SceneObject Small(string text, Color? color = null) =>
        Text(text, TextKind.Small, color ?? Look.Color.TextSoft);
    public static SceneObject Body(string text, Color? color = null) => Text(text, TextKind.Body, color);
    public static SceneObject Heading(string text, Color? color = null) => Text(text, TextKind.Heading, color);
    public static SceneObject Number(string text, Color? color = null) => Text(text, TextKind.Number, color).Unbroken();
    public static SceneObject Title(string text, Color? color = null) => Text(text, TextKind.Title, color);
    public static SceneObject Display(string text, Color? color = null) => Text(text, TextKind.Display, color);

    public static SceneObject Text(string text, TextKind kind, Color? color = null) =>
        Text<Label>(text, kind, color);

    /// <summary>One line that takes what place there is, and ends with three points where that does.</summary>
    public static SceneObject Shortened(string text, TextKind kind, Color? color = null)
    {
        SceneObject part = Text<TextBehaviour>(text, kind, color).Unbroken().GrowX().AtLeast(0);
        part.Get<TextBehaviour>()!.option = TextBehaviour.Option.Ellipsis;
        return part;
    }

    private static SceneObject Text<T>(string text, TextKind kind, Color? color) where T : Label, new()
    {
        SceneObject part = New("Text");
        part.Add<T>(l =>
        {
            l.Text = text;
            l.Style = Letters.Style(kind);
            l.Color = color ?? Look.Color.TextMain;
            l.Hit = false;
        });
        return part;
    }

    /// <summary>
    /// A picture that keeps its proportions: "look/icons/gold" by "gold", or any other by its whole key.
    /// </summary>
    public static SceneObject Icon(string key, float size = 96, Color? color = null)
    {
        SceneObject icon = New("Icon").Size(size);
        icon.Add<Image>(i =>
        {
            i.Sprite = Content.Sprite(IconKey(key));
            i.KeepAspect = true;
            i.Color = color is { } c ? OnCream(c) : Color.White;
            i.Hit = false;
        });
        return icon;
    }

    /// <summary>Signs are drawn in cream: what they must be multiplied by to come out in the colour.</summary>
    private static Color OnCream(Color color)
    {
        Color cream = Look.Color.TextMain;
        return new(color.R / cream.R, color.G / cream.G, color.B / cream.B, color.A);
    }

    internal static string IconKey(string key) => key.Contains('/') ? key : "look/icons/" + key;

    public static SceneObject Center(this SceneObject text) => text.Styled(s => s with { Align = TextAlign.Center });

    /// <summary>Numbers stand on the right, so that their places line up.</summary>
    public static SceneObject Right(this SceneObject text) => text.Styled(s => s with { Align = TextAlign.Right });

    /// <summary>ExtraBold, or Bold, against the rule of the text's size.</summary>
    public static SceneObject Heavy(this SceneObject text, bool heavy = true) =>
        text.Styled(s => s with { Font = Letters.Style(TextKind.Body, heavy: heavy).Font });

    /// <summary>A dark line around the letters, for text that stands on the battle without a chip.</summary>
    public static SceneObject Halo(this SceneObject text) =>
        text.Styled(s => s with { Outline = 3, OutlineColor = Look.Color.Night0 });

    /// <summary>No line breaks: for names and numbers that have their place.</summary>
    public static SceneObject Unbroken(this SceneObject text) => text.Styled(s => s with { Wrap = false });

    /// <summary>Shows tags as they were typed: for whatever players have written.</summary>
    public static SceneObject Plain(this SceneObject text) => text.Styled(s => s with { Rich = false });

    /// <summary>Words in a colour of their own, whatever that of their label.</summary>
    public static string Colored(this string words, Color color)
    {
        return $"<color=#{Hex(color.R)}{Hex(color.G)}{Hex(color.B)}>{words}</color>";

        static string Hex(float share) => $"{(int)MathF.Round(share * 255):X2}";
    }

    private static SceneObject Styled(this SceneObject text, Func<TextStyle, TextStyle> change)
    {
        foreach (Label label in text.GetAllBelow<Label>(inactive: true)) label.Style = change(label.Style);
        return text;
    }
}
