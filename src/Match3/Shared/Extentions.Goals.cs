namespace Brix.Match3;

// How much of a goal a level holds, read from its description.
public static partial class Extentions
{
    /// <summary>The place of the first fitting tile in a cell's list; -1 when there is none.</summary>
    public static int FindTile(ListObject? tiles, Func<Tile, bool> match) => tiles?.FindIndex(item =>
        item is string and not "Random" and var key && Blackboard.TileDictionary.TryGetValue(key, out Tile? tile)
            && match(tile)) ?? -1;

    /// <summary>
    /// How often a tile, or a tile of that assorted group, can be collected from the cells of a level.
    /// Of a spreading tile, the cells still to be covered count.
    /// </summary>
    public static int CaclGoalCount(ListObject field, string tileKey)
    {
        Tile[] goals = Blackboard.TileDictionary.TryGetValue(tileKey, out Tile? goal) ? [goal]
            : Manager.Instance?.AssortedTiles.FirstOrDefault(group => group.key == tileKey).tiles ?? [];
        if (goals.Length == 0) return 0;
        IEnumerable<ListObject> cells =
            field.OfType<DictionaryObject>().Select(cell => cell.List("tiles", false)).OfType<ListObject>();
        if (goals[0].IsFlag(Tile.Flag.증식))
            return cells.Count(tiles => FindTile(tiles, tile => tile.Key == tileKey || tile.영구고정) < 0);
        return goals[0].HasPropertyData(Tile.Property.Name.Size)
            ? CountGroups(cells, goals)
            : cells.Count(tiles => FindTile(tiles, tile => tile.ChainTiles(goals)) >= 0);
    }

    /// <summary>Each group once, however many cells it covers; a durable one by its hits.</summary>
    private static int CountGroups(IEnumerable<ListObject> cells, Tile[] goals)
    {
        int count = 0;
        var pivots = new HashSet<int>();
        foreach (ListObject tiles in cells)
        {
            int at = FindTile(tiles, tile => tile.ChainTiles(goals));
            if (at < 0 || tiles.List(at + 1, false) is not { } placement || !pivots.Add(placement.Int(0))) continue;
            Tile tile = Blackboard.TileDictionary[tiles.String(at, "")];
            bool once = !tile.IsFlag(Tile.Flag.내구도) || tile.HasPropertyData(Tile.Property.Name.Counter);
            count += once ? 1 : tile.FieldPropertyData(Tile.FieldProperty.Durability, placement);
        }
        return count;
    }
}
