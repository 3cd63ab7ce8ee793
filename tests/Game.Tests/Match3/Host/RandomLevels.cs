using Brix;
using Brix.Match3;

namespace Game.Tests.Match3.Host;

/// <summary>Levels of any size with patches of other gravity, holes, blocks, covers and teleports, all from one seed.</summary>
public static class RandomLevels
{
    private const string Ways = "<^>v";

    public static DictionaryObject Make(SeededRandom random)
    {
        int width = random.Next(3, 10), height = random.Next(3, 10);
        char[,] cells = new char[width, height], ways = new char[width, height];
        char main = random.Next(0, 4) == 0 ? Ways[random.Next(0, 4)] : 'v';
        int odd = random.Next(0, 25);
        for (int x = 0; x < width; x++)
            for (int y = 0; y < height; y++)
                (cells[x, y], ways[x, y]) = (random.Next(0, 100) >= odd ? '?' : " .XXDDUCS_"[random.Next(0, 10)], main);
        int patches = Math.Max(random.Next(0, 6) - 2, 0);
        for (int patch = patches; patch > 0; patch--)
        {
            (int left, int bottom, char way) = (random.Next(0, width), random.Next(0, height), Ways[random.Next(0, 4)]);
            (int right, int top) = (random.Next(left, width), random.Next(bottom, height));
            for (int x = left; x <= right; x++)
                for (int y = bottom; y <= top; y++) ways[x, y] = way;
        }
        DictionaryObject level = BoardText.Level(Rows(cells), Rows(ways));
        foreach (object? entry in level.List("field", true)) Complete(entry as DictionaryObject, random);
        // A way back up, together with slides to the side, could lead round and round.
        for (int number = main == 'v' && patches == 0 ? random.Next(0, 4) : 0; number > 0; number--) AddTeleport(level, random, number, width, height);
        var tiles = new DictionaryObject();
        for (int color = random.Next(4, 7); color > 0; color--) tiles[color.ToString()] = 0;
        level["randomTiles"] = tiles;
        level["dropTiles"] = tiles.CloneInChildren();
        return level;
    }

    private static string Rows(char[,] signs) => string.Join('\n',
        Enumerable.Range(1, signs.GetLength(1)).Select(row => string.Concat(Enumerable.Range(0, signs.GetLength(0)).Select(x => signs[x, signs.GetLength(1) - row]))));

    // Covers and floors come with a tile of the colour layer, durable tiles with their hits.
    private static void Complete(DictionaryObject? cell, SeededRandom random)
    {
        if (cell is null || cell.List("tiles", true) is not { Count: > 0 } tiles) return;
        if (tiles[0] is "C" or "S" or "_") tiles.Add("Random");
        if (tiles[0] is "D") tiles.Add(new ListObject([random.Next(1, 4)]));
    }

    private static void AddTeleport(DictionaryObject level, SeededRandom random, int number, int width, int height)
    {
        int entry = random.Next(1, height), exit = random.Next(0, entry);
        ListObject field = level.List("field", true);
        if (field[entry * width + random.Next(0, width)] is not DictionaryObject from || field[exit * width + random.Next(0, width)] is not DictionaryObject to) return;
        from.List("properties", true).AddRange(["In", number]);
        to.List("properties", true).AddRange(["Out", number]);
    }
}
