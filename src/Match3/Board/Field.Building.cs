/*
 * Turns a level's dictionary into a playable board. The constructor sizes the shared cell array
 * and the colour plane, reads the drop and random tables, and has BuildCells fill the cells in
 * passes: create them all, link them, place the fixed tiles, set the properties and only then draw
 * the random tiles. InstallMove then recolours three cells if the board offers neither a move nor
 * a booster, and the creation callbacks run after that. The order matters, as random tiles are
 * checked against the colours already on the board.
 */
using Engine;
using MapDesign;

namespace Brix.Match3;

// How a board is built from its level. Whatever a damaged level gets wrong is logged and left out.
public sealed partial class Field
{
    /// <summary>
    /// Marks a cell that the level's list doesn't reach. BuildCells skips its tiles, and being
    /// empty it gives ReadDirection the default.
    /// </summary>
    private static readonly DictionaryObject noTiles = new();

    /// <summary>
    /// The tile to place for a colour. The random table is entered after the drop table, so its
    /// tile wins when both have one of that colour.
    /// </summary>
    private readonly Dictionary<int, string> colorToTile = [];
    /// <summary>
    /// ReadRole has dropped unknown keys, so these can be looked up in TileDictionary without a
    /// check.
    /// </summary>
    private readonly Role[] dropRoles, randomRoles;
    private readonly int[] dropColors, randomColors;

    public Field(DictionaryObject level)
    {
        // Comes before any assignment, because the cells and the colour plane are shared and a
        // second board would overwrite those in play.
        if (Instance is not null)
            throw new InvalidOperationException("Match3.Field: a board is still in play. Destroy it first.");
        Vector2Int size = level.ConvertValue("size", Vector2Int.Zero);
        width = Math.Max(size.X, 0);
        height = Math.Max(size.Y, 0);
        cells = new Cell?[width * height];
        marked = new bool[cells.Length];
        Colors.Initialize(cells.Length);
        dropRoles = ReadRole(level, "dropTiles");
        randomRoles = ReadRole(level, "randomTiles");
        dropColors = CaclColors(dropRoles);
        randomColors = CaclColors(randomRoles);
        foreach (Role role in (IEnumerable<Role>)[.. dropRoles, .. randomRoles])
            if (Blackboard.TileDictionary[role.Key].Color is > 0 and var color) colorToTile[color] = role.Key;
        // Draws anew at each call. The length check is needed because GetRandom falls back on the
        // last role, which an empty table lacks.
        DropTile = () => dropRoles.Length == 0 ? null : Blackboard.TileDictionary[GetRandom(dropRoles)];

        Tile[] used = BuildCells(ReadCells(level.List("field", true)));
        Instance = this;
        InstallMove();
        Blackboard.RestNewBoard();
        Exists = true;
        // Cleared before the call, so each handler runs for one board only, and one added by a
        // handler waits for the next. Handlers run before Tiles is set from this level.
        System.Action? created = onCreated;
        onCreated = null;
        created?.Invoke();

        Tiles = used;
        foreach (Tile tile in used)
            if (Array.Find(tile.chainTiles, chained => chained.IsFlag(Tile.Flag.증식)) is { } spreading)
                Breeding.Initalize(spreading);
        PlayTips.Initialize();
    }

    /// <summary>The description of each cell; a hole has none, what the list lacks is an empty cell.</summary>
    private static DictionaryObject?[] ReadCells(ListObject field)
    {
        if (field.Count < cells.Length)
            Log.Warn($"Match3: the level describes {field.Count} of {cells.Length} cells. The rest is empty.");
        var entries = new DictionaryObject?[cells.Length];
        // With 9 cells and a list of 7, entries 7 and 8 become noTiles and still get a cell,
        // whereas a null within the list makes a hole.
        for (int i = 0; i < entries.Length; i++) entries[i] = i < field.Count ? field.Dictionary(i, false) : noTiles;
        return entries;
    }

    private Tile[] BuildCells(DictionaryObject?[] entries)
    {
        var indexs = new List<int>();
        for (int i = 0; i < entries.Length; i++)
        {
            if (entries[i] is not { } entry) continue;
            cells[i] = Cell.Pool.New()
                .Initialize(Extentions.ToTilePosition(i), ReadDirection(entry, i), OnDetachObject);
            indexs.Add(i);
        }
        CellIndexs = [.. indexs];
        // A pass of its own, since every cell must exist before the cells are linked to each
        // other.
        foreach (int i in indexs) cells[i]!.CaclDirections();

        var used = new List<Tile>();
        var random = new List<Cell>();
        foreach (int i in indexs)
        {
            cells[i]!.CaclNeighborhoods();
            if (entries[i] != noTiles) PlaceTiles(cells[i]!, entries[i]!.List("tiles", true), random, used);
        }
        SetProperties(entries);
        // Last, so that the match check counts the fixed tiles; each random tile also reckons with
        // those drawn before it.
        foreach (Cell cell in random) PlaceRandom(cell, used);
        return [.. used];
    }

    private static Direction ReadDirection(DictionaryObject entry, int index)
    {
        int direction = entry.Int("direction", (int)Direction.Bottom);
        // Refuses negative numbers and, from 4 on, Max and beyond.
        if ((uint)direction < 4) return (Direction)direction;
        Log.Warn(
            $"Match3: cell {index} of the level falls in direction {direction}, which there isn't. It falls down.");
        return Direction.Bottom;
    }

    /// <summary>
    /// The list holds keys, each with an optional property list behind it: "A", [5], "B" gives A
    /// with properties and B without. Fixed tiles are pushed in list order; a random one comes on
    /// top of them, wherever it stands in the list.
    /// </summary>
    private void PlaceTiles(Cell cell, ListObject tiles, List<Cell> random, List<Tile> used)
    {
        for (int i = 0; i < tiles.Count; i++)
        {
            string key = tiles.String(i, "");
            if (key == "Random")
            {
                random.Add(cell);
                continue;
            }
            ListObject? properties = tiles.List(i + 1, false);
            // Steps over the properties before an unknown tile is skipped, or they would be read
            // as the next key.
            if (properties is not null) i++;
            if (FindTile(key, $"cell {cell.FieldIndex}") is not { } tile) continue;
            if (!used.Contains(tile)) used.Add(tile);
            if (!tile.HasPropertyData(Tile.Property.Name.Size)) Place(cell, tile, properties);
            else if (properties is null)
                Log.Warn($"Match3: \"{tile}\" covers several cells, but cell {cell.FieldIndex} "
                    + "doesn't say from which on. It is left out.");
            else if (properties.Int(0, -1) == cell.FieldIndex) SpawnTileGroup(tile, properties, cell.FieldPosition);
        }
    }

    private void Place(Cell cell, Tile tile, ListObject? properties = null) =>
        cell.PushObject(SpawnTile(tile, properties, cell.FieldPosition));

    private static void SetProperties(DictionaryObject?[] entries)
    {
        // Teleport number to cell index. Both maps are filled over the whole board first, as
        // either end may come at the lower index.
        Dictionary<int, int> ins = [], outs = [];
        for (int i = 0; i < entries.Length; i++)
        {
            if (entries[i]?.List("properties", false) is not { } properties) continue;
            ReadTeleport(properties, "In", i, ins);
            ReadTeleport(properties, "Out", i, outs);
        }
        // This only logs. The maps are passed on with the lone number still in them.
        foreach (int number in ins.Keys.Union(outs.Keys).Where(n => !ins.ContainsKey(n) || !outs.ContainsKey(n)))
            Log.Warn($"Match3: the teleport {number} of the level has only one end. It is left out.");
        for (int i = 0; i < entries.Length; i++)
            if (entries[i]?.List("properties", false) is { } properties) cells[i]!.SetProperties(properties, ins, outs);
    }

    private static void ReadTeleport(ListObject properties, string end, int index, Dictionary<int, int> cellOf)
    {
        // The number follows the word: "In", 3 at cell 7 stores 7 under 3. TryAdd keeps the lowest
        // cell index for a number.
        int at = properties.IndexOf(end);
        if (at < 0) return;
        if (!cellOf.TryAdd(properties.Int(at + 1), index))
            Log.Warn($"Match3: \"{end}\" of teleport {properties.Int(at + 1)} stands at cell {index} again. "
                + "The first one counts.");
    }

    private void PlaceRandom(Cell cell, List<Tile> used)
    {
        if (randomRoles.Length == 0)
        {
            Log.Warn($"Match3: cell {cell.FieldIndex} wants a random tile, but the level names none. It stays empty.");
            return;
        }
        Tile tile = Blackboard.TileDictionary[GetRandom(randomRoles)];
        if (!used.Contains(tile)) used.Add(tile);
        // Colour 0 can't complete a match, so such a tile needs no check.
        if (tile.Color == 0) Place(cell, tile);
        else SpawnRandomColor(cell, tile);
    }

    /// <summary>
    /// Places the tile, or one of another colour when its own would complete a match; when all do, a booster.
    /// </summary>
    private void SpawnRandomColor(Cell cell, Tile tile)
    {
        if (!Colors.CheckMatch(tile.Color, cell.TilePosition))
        {
            Place(cell, tile);
            return;
        }
        // Takes the first colour that fits in table order, without another draw. For tile colour
        // 1, random colours 1, 2, 3 and drop colour 4, it tries 2, 3, 4. CaclColors leaves out 0,
        // so 0 here means that none fits.
        int color = randomColors.Where(c => c != tile.Color).Concat(dropColors)
            .FirstOrDefault(c => !Colors.CheckMatch(c, cell.TilePosition));
        if (color != 0) Place(cell, Blackboard.TileDictionary[colorToTile[color]]);
        else if (Blackboard.BoosterDictionary.TryGetValue(Colors.Match._3x3, out Tile? booster)) Place(cell, booster);
        else Log.Warn($"Match3: every colour makes a match at cell {cell.FieldIndex}, "
            + $"and no booster is set for {Colors.Match._3x3}. It stays empty.");
    }

    /// <summary>Part of every building, also in a replay, so that the draws are the same.</summary>
    private void InstallMove()
    {
        PlayTips.BuildTip();
        if (PlayTips.to == -1
            && !Array.Exists(CellIndexs, i => cells[i]!.TopObject?.Tile.IsFlag(Tile.Flag.부스터) == true))
            InstallMatch3Tile();
    }

    /// <summary>Recolours three cells so that one swap makes a match.</summary>
    public void InstallMatch3Tile()
    {
        // Holes, empty cells and colourless top objects compare null or 0 with 0 and come out
        // false.
        bool[] moveable = Array.ConvertAll(cells, cell => cell?.TopObject?.TileColor > 0);
        // The cells are not yet a match: for 10, 11 and 13 in a row, swapping 13 with 12 completes
        // the line.
        if (Colors.Match3Space(CellIndexs, moveable) is not { } space) return;
        // EnableColors also refuses colours that would match at once where they are painted, and
        // puts the plane back afterwards; the real change is made by Transmute below.
        int color = Colors.EnableColors(space,
            [.. randomRoles.Select(role => Blackboard.TileDictionary[role.Key].Color)]);
        if (color == 0) return;
        Tile tile = randomRoles.Select(role => Blackboard.TileDictionary[role.Key]).First(t => t.Color == color);
        foreach (int index in space)
        {
            // Held before Transmute, so that Release gets the old object and not whatever is on
            // top afterwards.
            Object old = cells[index]!.TopObject!;
            if (old.Tile == tile) continue;
            old.Transmute(tile.Key, appear: false);
            old.Release();
        }
    }
}
