/*
 * Turns the parsed dictionary of the engine asset into a Manager. Tiles are read first and indexed
 * by key, so that boosters, combination tiles and goal groups can refer to the same Tile objects
 * by name. Missing lists become empty ones, while an unknown tile, flag, shape or property name
 * throws during the read. Nothing is published here: the tables of the Blackboard are filled only
 * when Initialize runs on the result.
 */
using System.Globalization;

namespace Brix.Match3;

// The engine asset as data: tiles with their flags, properties and effects by name, boosters by
// shape, combinations by key.
public sealed partial class Manager
{
    /// <summary>Starts the engine with the asset that ships with the program. Comes after the tables' reader.</summary>
    public sealed class Shipped : InitializeAsset
    {
        /// <summary>
        /// This object never becomes the engine itself; what gets initialized is the outcome of
        /// reading the resource and dressing it.
        /// </summary>
        public override void Initialize() =>
            BoardLook.Dress(Read((DictionaryObject)Assets.Instance!.LoadResource("Assets/Tiles.bytes")!)).Initialize();
    }

    public static Manager Read(DictionaryObject data)
    {
        // Made into an array at once, because a lazy query would build new tiles on each pass
        // while Initialize prepares only those in Tiles. A key that occurs twice makes
        // ToDictionary throw.
        Tile[] tiles = [.. Each(data, "tiles").Select(ReadTile)];
        Dictionary<string, Tile> byKey = tiles.ToDictionary(tile => tile.Key);
        // A default written here wins over the initializer of the property, so changing only the
        // latter has no effect on an asset that is read.
        return new()
        {
            version = data.Int("version"),
            fallSpeed = data.Float("fallSpeed"),
            fallSpeedAccel = data.Float("fallSpeedAccel", 9.8f),
            fallSpeedMax = data.Float("fallSpeedMax", 8),
            destroyTime = data.Float("destroyTime", .3f),
            appearTime = data.Float("appearTime", .3f),
            swapTime = data.Float("swapTime", .3f),
            swapRollbackTime = data.Float("swapRollbackTime", .6f),
            playTipTime = data.Float("playTipTime", 1),
            shuffleTime = data.Float("shuffleTime", .1f),
            Tiles = tiles,
            boosters = [.. Each(data, "boosters").Select(ReadBooster)],
            combineTiles = [.. Each(data, "combineTiles").Select(ReadCombineTile)],
            combineHierarchyObjects = [.. Each(data, "combineObjects").Select(ReadCombine)],
            defaultHierarchyObjects = ReadEffects(data),
            AssortedTiles = [.. Each(data, "assortedTiles").Select(ReadAssorted)],
        };

        Booster ReadBooster(DictionaryObject b) =>
            new(Enum.Parse<Colors.Match>(b.String("shape", "")), Find(b, "tile"));

        // Only the product is resolved to a tile; from and to stay text, since Initialize joins
        // them into lookup keys in both orders, such as "AB" and "BA".
        CombineTile ReadCombineTile(DictionaryObject c) => new(c.String("from", ""), Texts(c, "to"), Find(c, "tile"));

        Combine ReadCombine(DictionaryObject c) => new(c.String("from", ""), Texts(c, "to"), c.String("object", ""));

        Assorted ReadAssorted(DictionaryObject a) =>
            new(a.String("key", ""), a.String("sprite", ""), [.. Texts(a, "tiles").Select(Named)]);

        Tile Find(DictionaryObject entry, string name) => Named(entry.String(name, ""));

        Tile Named(string key) =>
            byKey.TryGetValue(key, out Tile? tile)
                ? tile
                : throw new FormatException(
                    $"Match3: the engine asset names the tile \"{key}\", which it doesn't describe.");
    }

    /// <summary>
    /// Flag names are joined with a bitwise or: no list gives None, two names set both bits.
    /// </summary>
    private static Tile ReadTile(DictionaryObject data) => new()
    {
        Key = data.String("key", ""),
        Layer = data.Int("layer", Blackboard.ColorTileLayer),
        Color = data.Int("color"),
        Sprite = data.String("sprite", ""),
        _object = data.String("object", ""),
        Score = data.Int("score", 500),
        AppearFrame = data.Int("appearFrame", -1),
        flag = Texts(data, "flags").Aggregate(Tile.Flag.None, (flags, name) => flags | Enum.Parse<Tile.Flag>(name)),
        properties = [.. (data.List("properties", false) ?? []).ConvertAll(ReadProperty)],
        hierarchyObjects = ReadEffects(data),
    };

    private static Tile.Property ReadProperty(object? entry) => entry is ListObject { Count: 2 } pair
        ? new(Enum.Parse<Tile.Property.Name>(pair.String(0, "")), pair.String(1, ""))
        : throw new FormatException("Match3: a tile's property is a pair of its kind and its text.");

    /// <summary>Effects by the number of the object event.</summary>
    private static Tile.HierarchyObject[] ReadEffects(DictionaryObject data)
    {
        if (data.Dictionary("effects", false) is not { } effects) return [];
        // The keys are event numbers as text: "3" becomes (Object.Event)3, so renumbering that
        // enum would attach stored effects to other events.
        return [.. effects.Keys.Select(e =>
            new Tile.HierarchyObject((Object.Event)int.Parse(e, CultureInfo.InvariantCulture), effects.String(e, "")))];
    }

    private static IEnumerable<DictionaryObject> Each(DictionaryObject data, string name) =>
        (data.List(name, false) ?? []).OfType<DictionaryObject>();

    private static string[] Texts(DictionaryObject data, string name) =>
        (data.List(name, false) ?? []).ConvertArray<string>();
}
