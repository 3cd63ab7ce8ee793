/*
 * Draws a level from one stream of random numbers, first as two pictures, signs and gravity, which
 * BoardText.Level turns into a dictionary. That dictionary is then changed in place: Complete
 * gives single tiles their further entries, groups overwrite whole cells, and teleports and the
 * colour lists come last. The tiles must be loaded before, since they are looked up by key. Each
 * draw shifts those after it, so adding or moving one changes the level that a seed stands for.
 */
using Brix;
using Brix.Match3;

namespace Boards;

/// <summary>
/// Levels of any size with patches of other gravity, holes, blocks, covers and teleports, all from one seed.
/// </summary>
public static class RandomLevels
{
    private const string Ways = "<^>v";

    /// <summary>The signs are those of the tiles that stand between the coloured ones.</summary>
    public static DictionaryObject Make(SeededRandom random, string odds)
    {
        int width = random.Next(3, 10), height = random.Next(3, 10);
        char[,] cells = new char[width, height], ways = new char[width, height];
        char main = random.Next(0, 4) == 0 ? Ways[random.Next(0, 4)] : 'v';
        // A percentage from 0 to 24: with 10, draws of 0 to 9 take a sign from the odds and the
        // other 90 give a random colour.
        int odd = random.Next(0, 25);
        for (int x = 0; x < width; x++)
            for (int y = 0; y < height; y++)
            {
                cells[x, y] = random.Next(0, 100) >= odd ? '?' : odds[random.Next(0, odds.Length)];
                ways[x, y] = main;
            }
        // Draws of 0, 1 and 2 give no patch, and 3, 4 and 5 give one to three, so about half of
        // the levels keep one gravity throughout.
        int patches = Math.Max(random.Next(0, 6) - 2, 0);
        for (int patch = patches; patch > 0; patch--)
        {
            int left = random.Next(0, width);
            int bottom = random.Next(0, height);
            char way = Ways[random.Next(0, 4)];
            // Drawn from the left edge on, as the top is from the bottom, so a patch has at least
            // one cell and stays inside. Where patches overlap, the later one wins.
            int right = random.Next(left, width);
            int top = random.Next(bottom, height);
            for (int x = left; x <= right; x++)
                for (int y = bottom; y <= top; y++) ways[x, y] = way;
        }
        DictionaryObject level = BoardText.Level(Rows(cells), Rows(ways));
        Complete(level, random);
        Tile[] groups = [.. Manager.Instance!.Tiles.Where(tile => tile.HasPropertyData(Tile.Property.Name.Size))];
        // Without any tile of the Size property the count is zero, so the draw from an empty array
        // is never reached.
        for (int group = groups.Length > 0 ? random.Next(0, 3) : 0; group > 0; group--)
            AddGroup(level, random, groups[random.Next(0, groups.Length)], width, height);
        // A way back up, together with slides to the side, could lead round and round.
        for (int number = main == 'v' && patches == 0 ? random.Next(0, 4) : 0; number > 0; number--)
            AddTeleport(level, random, number, width, height);
        var tiles = new DictionaryObject();
        // Four to six colours: a draw of 5 enters the keys 5 down to 1.
        for (int color = random.Next(4, 7); color > 0; color--) tiles[color.ToString()] = 0;
        level["randomTiles"] = tiles;
        level["dropTiles"] = tiles.CloneInChildren();
        return level;
    }

    /// <summary>
    /// The first line of the text is the top row: with a height of 3 the lines hold y = 2, 1, 0,
    /// the order in which BoardText.Level expects them.
    /// </summary>
    private static string Rows(char[,] signs) => string.Join('\n',
        Enumerable.Range(1, signs.GetLength(1)).Select(row =>
            string.Concat(Enumerable.Range(0, signs.GetLength(0)).Select(x => signs[x, signs.GetLength(1) - row]))));

    /// <summary>
    /// Gives the tiles of a picture what they need: what their placement says, and covers and floors a
    /// tile of the colour layer.
    /// </summary>
    public static void Complete(DictionaryObject level, SeededRandom random)
    {
        ListObject field = level.List("field", true);
        for (int index = 0; index < field.Count; index++)
        {
            // Passes over holes and empty cells, and also cells that a group placed earlier in
            // this loop has taken, as their lists hold two entries.
            if (field.Dictionary(index, false)?.List("tiles", true) is not { Count: 1 } tiles
                || !Blackboard.TileDictionary.TryGetValue(tiles.String(0, ""), out Tile? tile))
                continue;
            // The values follow their key as one list, so a tile with two field properties outside
            // the colour layer ends as key, [value, value], "Random".
            if (tile.HasPropertyData(Tile.Property.Name.Size)) PlaceGroup(level, random, tile, index);
            else if (tile.FieldProperties.Length > 0)
                tiles.Add(new ListObject(tile.FieldProperties.Select(kind =>
                    (object)(kind == Tile.FieldProperty.Colors ? 7 : random.Next(1, 4)))));
            if (tile.Layer != Blackboard.ColorTileLayer) tiles.Add("Random");
        }
    }

    /// <summary>Puts a group somewhere, if no other is in the way.</summary>
    private static void AddGroup(DictionaryObject level, SeededRandom random, Tile tile, int width, int height)
    {
        Vector2Int size = tile.GetProperty<Tile.PropertySize>(Tile.Property.Name.Size).size;
        // The pivot is the group's lowest, leftmost cell, drawn so that the group fits: two cells
        // wide on a width of 9, it starts at x = 0 to 7.
        if (size.X <= width && size.Y <= height)
            PlaceGroup(level, random, tile,
                random.Next(0, height - size.Y + 1) * width + random.Next(0, width - size.X + 1));
    }

    private static void PlaceGroup(DictionaryObject level, SeededRandom random, Tile tile, int pivot)
    {
        Vector2Int size = tile.GetProperty<Tile.PropertySize>(Tile.Property.Name.Size).size;
        int width = level.ConvertValue("size", Vector2Int.Zero).X;
        ListObject field = level.List("field", true);
        // With a width of 5, a pivot of 6 and a size of 2 by 2 these are cells 6, 7, 11 and 12.
        int[] cells = [.. from y in Enumerable.Range(0, size.Y)
            from x in Enumerable.Range(0, size.X)
            select pivot + y * width + x];
        // Holes block a group, and so does a list that ends in another list, as a placed group's
        // does. All cells are tested before the first is written, so a group is placed whole or
        // not at all.
        if (!Array.TrueForAll(cells, index =>
            field.Dictionary(index, false)?.List("tiles", true) is not (null or [.., ListObject])))
            return;
        var placement = new ListObject([pivot, random.Next(1, 4)]);
        foreach (int index in cells) field.Dictionary(index, true)["tiles"] = new ListObject([tile.Key, placement]);
    }

    private static void AddTeleport(DictionaryObject level, SeededRandom random, int number, int width, int height)
    {
        // The exit lies in a lower row than the entry, and Make adds teleports only where all
        // gravity points down, so nothing is carried back up.
        int entry = random.Next(1, height), exit = random.Next(0, entry);
        ListObject field = level.List("field", true);
        // A hole at either end drops the teleport, so a level can have fewer than were drawn. If
        // the entry is a hole, the exit's column is not drawn.
        if (field[entry * width + random.Next(0, width)] is not DictionaryObject from
            || field[exit * width + random.Next(0, width)] is not DictionaryObject to)
            return;
        from.List("properties", true).AddRange(["In", number]);
        to.List("properties", true).AddRange(["Out", number]);
    }
}
