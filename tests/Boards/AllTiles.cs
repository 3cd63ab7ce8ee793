/*
 * Builds a Manager in code, without sprites or views. Base colours, boosters, pair results and
 * blockers go into one tile list, and the tables for matches and combinations point to the same
 * Tile objects. That identity matters: AllTilesLook finds a booster's shape by comparing
 * references. The helpers Booster and New turn short rows into tiles.
 */
using Brix.Match3;
using static Brix.Match3.Tile;
using Name = Brix.Match3.Tile.Property.Name;

namespace Boards;

/// <summary>
/// An engine asset with every flag and property that tiles can have: boosters that work, a result for each pair of
/// them, and each kind of blocker once. Keys are of one sign, as in <see cref="ToyTiles"/>.
/// </summary>
public static class AllTiles
{
    private const Flag Block = Flag.고정 | Flag.조작불가;

    public static Manager Make()
    {
        // The tables below pick these by index, so a change of order changes which shape makes
        // which booster.
        Tile[] boosters =
        [
            Booster("-", Flag.None, (Name.Projectile, "1,0:0,0:10,0"), (Name.Projectile, "1,0:0,0:-10,0")),
            Booster("|", Flag.None, (Name.Projectile, "1,0:0,0:0,10"), (Name.Projectile, "1,0:0,0:0,-10")),
            Booster("*", Flag.None, (Name.Explosion, "0.1,2,2"), (Name.DestroyTime, "0.5")),
            Booster("o", Flag.None, (Name.Projectile, "1,0:0,2:0,10")),
            Booster("@", Flag.수동제거, (Name.Projectile, "1,0:0,3:")),
        ];
        // Also picked by index: 0 for straight boosters combined with each other or with the
        // blast, 1 for two blasts, 2 for two of "o".
        Tile[] pairs =
        [
            // three drills abreast
            Booster("+", Flag.None, (Name.Projectile, "1,0:0,1:10,0"), (Name.Projectile, "1,1:0.1,1:0,-10")),
            Booster("x", Flag.None, (Name.Explosion, "0.1,3,3,0,5")),
            // two that loop
            Booster("c", Flag.None, (Name.Projectile, "1,0:0,4:0.2,0,30,1,2,8,12"), (Name.Projectile, "1,0:0,4:")),
        ];
        // In combineTiles a pair stands only once, whichever booster comes first: "-" lists "|",
        // so "|" does not list "-". Five boosters make 5 * 6 / 2 = 15 pairs, which the rows add up
        // to as 3 + 2 + 1 + 3 + 1 + 5.
        return new()
        {
            Tiles =
            [
                .. Enumerable.Range(1, Blackboard.BaseColorCount).Select(color =>
                    new Tile { Key = color.ToString(), Color = color }),
                .. boosters, .. pairs, .. Blockers(),
            ],
            boosters =
            [
                new(Colors.Match._4x1, boosters[0]), new(Colors.Match._1x4, boosters[1]),
                new(Colors.Match._3x3, boosters[2]),
                new(Colors.Match._2x2, boosters[3]), new(Colors.Match._5, boosters[4]),
            ],
            combineTiles =
            [
                new("-", ["-", "|", "*"], pairs[0]), new("|", ["|", "*"], pairs[0]), new("*", ["*"], pairs[1]),
                new("o", ["-", "|", "*"], boosters[3]), new("o", ["o"], pairs[2]),
                new("@", ["-", "|", "*", "o", "@"], boosters[4]),
            ],
        };
    }

    /// <summary>
    /// Keys must stay unique, and case counts: "B" and "b", or "X" and the pair "x", are different
    /// tiles. Production and Transform texts name other tiles by key, and AllTilesLook chooses
    /// views by some of these keys, so renaming a tile means changing those too. "O" is written out
    /// because New sets no Color.
    /// </summary>
    private static Tile[] Blockers() =>
    [
        New("X", 5, Block),
        New("D", 5, Block | Flag.내구도),
        New("B", 5, Block | Flag.내구도, (Name.Solid, "63")),
        New("Q", 5, Block | Flag.내구도 | Flag.블록),
        New("P", 5, Block | Flag.내구도, (Name.Solid, "63"), (Name.ColorGroup, "1,2,3")),
        New("G", 5, Flag.조작불가 | Flag.내구도, (Name.Solid, "63"), (Name.Size, "2,2")),
        New("W", 5, Flag.조작불가, (Name.Solid, "63"), (Name.Size, "3,1")),
        New("N", 5, Block | Flag.내구도, (Name.Counter, "1")),
        New("M", 5, Block, (Name.Production, "12:I:1,0.5")),
        New("F", 5, Block | Flag.내구도, (Name.Production, "12:Y,D:2,0.1,4,0.2,0.5"), (Name.Solid, "63")),
        New("H", 5, Block | Flag.내구도, (Name.Production, "12:K:0"), (Name.Solid, "63")),
        New("Z", 5, Block | Flag.파괴불가 | Flag.영구고정),
        New("U", 5, Flag.파괴불가),
        New("K", 5, Flag.수집 | Flag.파괴불가),
        New("R", 5, Flag.더블탭 | Flag.회전, (Name.Projectile, "1,0:0.1,0:0,10")),
        New("Y", 5, Flag.조작불가, (Name.Solid, "7")),
        New("E", 5, Flag.변환가능, (Name.Solid, "1"), (Name.Transform, "0.1:Y,X"),
            (Name.SpritesPlacement, "gem_red,gem_blue")),
        new() { Key = "O", Color = 2, flag = Flag.풍선, properties = [new(Name.Explosion, "0.1,1,0")] },
        New("b", 6, Flag.조작불가 | Flag.풍선, (Name.Explosion, "0.1,1,0,0,1")),
        New("I", 6, Flag.조작불가),
        New("C", 7, Flag.조작불가 | Flag.배치불가 | Flag.내구도),
        New("S", 7, Flag.조작불가 | Flag.차폐),
        New("V", 8, Flag.조작불가 | Flag.동반자살),
        New("T", 3, Block | Flag.스탬프),
        New("_", 2, Block),
        New("~", 1, Block | Flag.증식),
    ];

    /// <summary>
    /// Boosters go on layer 5 and carry the booster flag in addition to what is passed.
    /// </summary>
    private static Tile Booster(string key, Flag more, params (Name, string)[] properties) =>
        New(key, 5, Flag.부스터 | more, properties);

    private static Tile New(string key, int layer, Flag flag, params (Name Name, string Text)[] properties) =>
        new()
        {
            Key = key,
            Layer = layer,
            flag = flag,
            properties = [.. properties.Select(p => new Property(p.Name, p.Text))],
        };
}
