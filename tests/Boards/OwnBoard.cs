using Brix;
using Brix.Match3;

namespace Boards;

/// <summary>The game's own board: its tiles, its start and what it draws new tiles from.</summary>
public static class OwnBoard
{
    private static readonly Lazy<DictionaryObject> table = new(() => Read("Match3.json"));

    public static Manager Make() => Manager.Read(Read("Tiles.json"));

    public static Tile[] DropTiles =>
        [.. table.Value.List("DropTiles", true).ConvertAll(number => TileOf(INumerics.ToInt(number, 0)))];

    public static DictionaryObject Level()
    {
        ListObject size = table.Value.List("Size", true);
        return Level(new(size.Int(0), size.Int(1)),
            table.Value.List("Field", true).ConvertAll(number => TileOf(INumerics.ToInt(number, 0)).Key));
    }

    /// <summary>A start of the same size on which no swap makes a match.</summary>
    public static DictionaryObject StuckLevel(SeededRandom random)
    {
        ListObject size = table.Value.List("Size", true);
        Vector2Int board = new(size.Int(0), size.Int(1));
        string[] colors = [.. DropTiles.Select(tile => tile.Key).Distinct()];
        for (int i = colors.Length; i > 1; i--)
        {
            int other = random.Next(0, i);
            (colors[i - 1], colors[other]) = (colors[other], colors[i - 1]);
        }
        // One colour recurs every six cells of a row and every three of a column.
        return Level(board,
            [.. from y in Enumerable.Range(0, board.Y)
                from x in Enumerable.Range(0, board.X)
                select colors[(x + 2 * y) % 6]]);
    }

    private static DictionaryObject Level(Vector2Int size, IEnumerable<string> keys) => new()
    {
        ["size"] = size,
        ["field"] = new ListObject(keys.Select(key => new DictionaryObject { ["tiles"] = new ListObject([key]) })),
    };

    private static Tile TileOf(int number) =>
        Blackboard.TileDictionary[table.Value.List("TileKeys", true).String(number, "")!];

    private static DictionaryObject Read(string file) =>
        (DictionaryObject)Json.ToJsonObject(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "match3", file)))!;
}
