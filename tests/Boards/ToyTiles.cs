/*
 * Builds a small Manager in code, with a tile list and a table that ties five match shapes to
 * booster tiles, so that tests need no real asset.
 */
using Brix.Match3;
using static Brix.Match3.Tile;

namespace Boards;

/// <summary>An engine asset small enough to read: every kind of tile once, with a key of one sign.</summary>
public static class ToyTiles
{
    /// <summary>
    /// The tiles in more go to the end of the list, for kinds that only some tests need. Each call
    /// makes its own tiles, so a change to one Manager's tiles doesn't reach the next.
    /// </summary>
    public static Manager Make(params Tile[] more)
    {
        // The same five objects go into Tiles and into boosters, so a shape leads to the very tile
        // in the list. The indexes below rely on this order: boosters[4] is "@", for _5.
        Tile[] boosters = [Booster("-"), Booster("|"), Booster("*"), Booster("o"), Booster("@")];
        return new()
        {
            Tiles =
            [
                .. Enumerable.Range(1, Blackboard.BaseColorCount).Select(color =>
                    new Tile { Key = color.ToString(), Color = color }),
                .. boosters,
                new() { Key = "X", flag = Flag.고정 | Flag.조작불가 },
                new() { Key = "D", flag = Flag.고정 | Flag.조작불가 | Flag.내구도 },
                new() { Key = "C", Layer = 7, flag = Flag.조작불가 },
                new() { Key = "S", Layer = 7, flag = Flag.조작불가 | Flag.차폐 },
                new() { Key = "_", Layer = 2, flag = Flag.조작불가 | Flag.고정 },
                new() { Key = "K", flag = Flag.수집 },
                new() { Key = "U", flag = Flag.파괴불가 },
                .. more,
            ],
            boosters =
            [
                new(Colors.Match._4x1, boosters[0]), new(Colors.Match._1x4, boosters[1]),
                new(Colors.Match._3x3, boosters[2]),
                new(Colors.Match._2x2, boosters[3]), new(Colors.Match._5, boosters[4]),
            ],
        };
    }

    private static Tile Booster(string key) => new() { Key = key, flag = Flag.부스터 };
}
