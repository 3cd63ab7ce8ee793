using Brix;
using Brix.Match3;

namespace Boards;

/// <summary>
/// Boards as text, one sign a cell, the top row first: colours by their number, boosters by their shape, "." an
/// empty cell, a blank a hole.
/// </summary>
public static class BoardText
{
    private static readonly Dictionary<Colors.Match, char> boosterSigns = new()
    {
        [Colors.Match._4x1] = '-',
        [Colors.Match._1x4] = '|',
        [Colors.Match._3x3] = '*',
        [Colors.Match._2x2] = 'o',
        [Colors.Match._5] = '@',
    };

    public static string Draw() =>
        string.Join('\n', Enumerable.Range(1, Field.Height).Select(row => Row(Field.Height - row)));

    private static string Row(int y) =>
        string.Concat(Enumerable.Range(0, Field.Width).Select(x =>
            Field.Cells[y * Field.Width + x] is { } cell ? Sign(cell.TopObject?.Tile) : ' '));

    public static char Sign(Tile? tile)
    {
        if (tile is null) return '.';
        if (tile.Key.Length == 1) return tile.Key[0];
        if (tile.IsBaseColor) return (char)('0' + tile.Color);
        foreach ((Colors.Match shape, Tile booster) in Blackboard.BoosterDictionary)
            if (booster == tile) return boosterSigns[shape];
        return (char)('A' + Array.IndexOf(Manager.Instance!.Tiles, tile) % 26);
    }

    /// <summary>
    /// A level from such a text.
    /// Every sign is the key of a tile; a second text may give the gravity with &lt; ^ &gt; v.
    /// </summary>
    public static DictionaryObject Level(string picture, string? gravity = null)
    {
        string[] rows = picture.Split('\n');
        string[]? ways = gravity?.Split('\n');
        int width = rows.Max(row => row.Length);
        var field = new ListObject();
        for (int y = rows.Length - 1; y >= 0; y--)
            for (int x = 0; x < width; x++)
            {
                char sign = x < rows[y].Length ? rows[y][x] : ' ';
                field.Add(sign == ' ' ? null : new DictionaryObject
                {
                    ["direction"] = ways is null ? 3 : "<^>v".IndexOf(ways[y][x]),
                    ["tiles"] = sign == '.'
                        ? new ListObject()
                        : new ListObject([sign == '?' ? "Random" : sign.ToString()]),
                });
            }
        return new() { ["size"] = new Vector2Int(width, rows.Length), ["field"] = field };
    }

    /// <summary>The entry of a cell in a level.</summary>
    public static DictionaryObject Cell(this DictionaryObject level, int x, int y) =>
        level.List("field", true).Dictionary(y * level.ConvertValue("size", Vector2Int.Zero).X + x, true);
}
