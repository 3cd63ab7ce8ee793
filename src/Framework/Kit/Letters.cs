using Engine;

namespace Brix.Kit;

/// <summary>The look's six text sizes.</summary>
public enum TextKind { Small, Body, Heading, Number, Title, Display }

/// <summary>Text styles of the look: Bold for what is read, ExtraBold for titles, numbers and buttons.</summary>
public static class Letters
{
    private static readonly Dictionary<(Font, TextKind, TextAlign), TextStyle> Known = [];

    public static TextStyle Style(TextKind kind, TextAlign align = TextAlign.Left, bool? heavy = null)
    {
        Font font = Font.Find(heavy ?? kind >= TextKind.Heading ? "NanumSquareRoundEB" : "NanumSquareRoundB");
        if (Known.TryGetValue((font, kind, align), out TextStyle? style)) return style;
        return Known[(font, kind, align)] =
            new TextStyle(font, SizeOf(kind)) { Align = align, LineHeight = Look.LineHeight };
    }

    internal static void Reset() => Known.Clear();

    private static float SizeOf(TextKind kind) => kind switch
    {
        TextKind.Small => Look.Size.Small,
        TextKind.Body => Look.Size.Body,
        TextKind.Heading => Look.Size.Heading,
        TextKind.Number => Look.Size.Number,
        TextKind.Title => Look.Size.Title,
        _ => Look.Size.Display,
    };
}
