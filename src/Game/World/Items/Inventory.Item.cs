using Engine;

namespace Brix.Q5;

public sealed partial class Inventory
{
    /// <summary>What the items of one model look like: a piece of gear, and an icon.</summary>
    public readonly partial record struct Item(string? name, string? mesh, string? icon)
    {
        /// <summary>Multiplies the piece's own colours, which stay as they are drawn.</summary>
        public static Color color => Color.White;

        public string? part { get; init; }

        public Sprite? Sprite => Picture(icon);
    }

    /// <summary>The frame around the icons of one model.</summary>
    public readonly record struct Frame(string? name, int grade, string? icon)
    {
        public Sprite? Icon => Picture(icon);
    }

    /// <summary>The catalogue as the content describes it.</summary>
    public static Inventory Read(DictionaryReader settings)
    {
        return new()
        {
            frames = Rows(nameof(frames), row =>
                new Frame(row.String("name", ""), row.Int("grade"), row.String("icon", ""))),
            무기 = Rows(nameof(무기), ReadItem),
            방패 = Rows(nameof(방패), ReadItem),
            망토 = Rows(nameof(망토), ReadItem),
        };

        T[] Rows<T>(string key, Func<DictionaryReader, T> read) =>
            [.. settings.List(key).Cast<DictionaryReader>().Select(read)];
    }

    private static Item ReadItem(DictionaryReader row) =>
        new(row.String("name", ""), row.String("mesh", ""), row.String("icon", ""));

    private static Sprite? Picture(string? key) => string.IsNullOrEmpty(key) ? null : SpriteAtlasLoader.GetSprite(key);
}
