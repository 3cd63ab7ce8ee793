using Brix.Match3;
using static Brix.Match3.Tile;

namespace Game.Tests.Match3.Host;

/// <summary>An engine asset small enough to read: every kind of tile once, with a key of one sign.</summary>
public static class ToyTiles
{
    public static Manager Make(params Tile[] more)
    {
        Tile[] boosters = [Booster("-"), Booster("|"), Booster("*", new(Property.Name.Explosion, "0.1,1,1"), new(Property.Name.DestroyTime, "0.5")), Booster("o"), Booster("@")];
        return new()
        {
            Tiles =
            [
                .. Enumerable.Range(1, Blackboard.BaseColorCount).Select(color => new Tile { Key = color.ToString(), Color = color }),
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
                new(Colors.Match._4x1, boosters[0]), new(Colors.Match._1x4, boosters[1]), new(Colors.Match._3x3, boosters[2]),
                new(Colors.Match._2x2, boosters[3]), new(Colors.Match._5, boosters[4]),
            ],
        };
    }

    /// <summary>The same with every kind of blocker, producer and blast.</summary>
    public static Manager MakeAll() => Make(
        new() { Key = "B", flag = Flag.고정 | Flag.조작불가 | Flag.내구도, properties = [new(Property.Name.Solid, "63")] },
        new() { Key = "Q", flag = Flag.고정 | Flag.조작불가 | Flag.내구도, properties = [new(Property.Name.Solid, "63"), new(Property.Name.ColorGroup, "1,2,3")] },
        new() { Key = "R", flag = Flag.조작불가, properties = [new(Property.Name.Solid, "7")] },
        new() { Key = "N", flag = Flag.고정 | Flag.조작불가 | Flag.내구도, properties = [new(Property.Name.Counter, "1")] },
        new() { Key = "M", flag = Flag.고정 | Flag.조작불가, properties = [new(Property.Name.Production, "12:I:1,0.5")] },
        new() { Key = "I", Layer = 6, flag = Flag.고정 | Flag.조작불가 },
        new() { Key = "F", flag = Flag.고정 | Flag.조작불가 | Flag.내구도, properties = [new(Property.Name.Production, "12:R,D:2,0.1,4,0.2,0.5"), new(Property.Name.Solid, "63")] },
        new() { Key = "T", Layer = 3, flag = Flag.스탬프 | Flag.고정 | Flag.조작불가 },
        new() { Key = "~", Layer = 1, flag = Flag.증식 | Flag.고정 | Flag.조작불가 },
        new() { Key = "E", flag = Flag.조작불가, properties = [new(Property.Name.Solid, "63"), new(Property.Name.Transform, "0.1:R,X")] },
        new() { Key = "A", Layer = 6, flag = Flag.동반자살 | Flag.조작불가 },
        new() { Key = "b", Layer = 6, flag = Flag.풍선 | Flag.조작불가, properties = [new(Property.Name.Explosion, "0.1,1,0,0,1")] },
        new() { Key = "G", flag = Flag.조작불가 | Flag.내구도, properties = [new(Property.Name.Size, "2,2"), new(Property.Name.Solid, "63")] },
        new() { Key = "W", flag = Flag.조작불가, properties = [new(Property.Name.Size, "3,1"), new(Property.Name.Solid, "63")] });

    private static Tile Booster(string key, params Property[] properties) => new() { Key = key, flag = Flag.부스터, properties = properties };
}
