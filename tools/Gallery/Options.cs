using System.Globalization;
using System.Numerics;

namespace Gallery;

/// <summary>What stands behind the entry's name and file on the command line.</summary>
public sealed record Options((int Width, int Height)? Size = null, float? At = null, float Scale = 1)
{
    /// <summary>What is tapped one after the other before the picture: a control by its name, or a place.</summary>
    public IReadOnlyList<string> Taps { get; init; } = [];

    public string Language { get; init; } = "ko";

    /// <summary>A new player looks at the game's screens, instead of the tester.</summary>
    public bool IsNew { get; init; }

    /// <summary>The id of a field that is entered first.</summary>
    public string? Field { get; init; }

    public static Options Read(ReadOnlySpan<string> words)
    {
        var options = new Options();
        for (int i = 0; i < words.Length; i += 2)
        {
            string value = i + 1 < words.Length ? words[i + 1] : "";
            options = words[i] switch
            {
                "--size" => options with { Size = ReadSize(value) },
                "--at" => options with { At = ReadNumber("--at", value) },
                "--tap" => options with { Taps = [.. options.Taps, value] },
                "--language" => options with { Language = OneOf("--language", value, "ko", "en") },
                "--player" => options with { IsNew = OneOf("--player", value, "new", "tester") == "new" },
                "--field" => options with { Field = value },
                "--scale" => options with { Scale = ReadNumber("--scale", value) },
                _ => throw new FormatException(
                    $"\"{words[i]}\" is no option: "
                    + "there are --size, --at, --tap, --scale, --language, --player and --field."),
            };
        }
        return options;
    }

    /// <summary>Pixels of the picture.</summary>
    public (int Width, int Height) For(IShown entry)
    {
        (int width, int height) = Size ?? entry.Size;
        return ((int)MathF.Round(width * Scale), (int)MathF.Round(height * Scale));
    }

    private static (int, int) ReadSize(string text)
    {
        string[] sides = text.Split('x');
        return sides.Length == 2 && int.TryParse(sides[0], out int width)
            && int.TryParse(sides[1], out int height) && width is > 0 and <= 8192 && height is > 0 and <= 8192
            ? (width, height)
            : throw new FormatException($"--size \"{text}\" is no size: write it as 1080x1920.");
    }

    /// <summary>A place written as 540,960, in pixels from the upper left corner; none for anything else.</summary>
    public static Vector2? ReadPlace(string text) =>
        text.Split(',') is [var left, var top] && int.TryParse(left, out int x) && int.TryParse(top, out int y)
            ? new(x, y)
            : null;

    private static string OneOf(string name, string text, params string[] known) =>
        known.Contains(text)
            ? text
            : throw new FormatException($"{name} \"{text}\" is unknown: there are {string.Join(" and ", known)}.");

    private static float ReadNumber(string name, string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out float number) && number is > 0 and < 1000
            ? number
            : throw new FormatException($"{name} \"{text}\" is no number above 0.");
}
