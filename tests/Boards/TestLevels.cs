/*
 * Turns levels drawn as text into level dictionaries for tests. A test picks an entry of All,
 * calls Make with a seeded random source, and reads DropTiles for the tiles that Drops names. Make
 * hands picture and gravity to BoardText, lets RandomLevels complete the result, and only then
 * writes the cell properties that Property decodes. The entries hold nothing but strings, so each
 * Make builds its level from the text anew.
 */
using Brix;
using Brix.Match3;

namespace Boards;

/// <summary>
/// Levels that together hold all that boards can have. Each has a picture of its tiles, of the gravity, and of its
/// cells: "c" collects, "b" lets nothing in, "g" leads over a gap, and a number leads from its entry ("1") to its exit
/// ("!" for 1, "@" for 2 ...).
/// </summary>
public sealed record TestLevel(
    string Name, string Picture, string? Gravity = null, string? Cells = null, string Drops = "123456")
{
    /// <summary>
    /// Gravity comes before Cells in the parameter list, so a level with cells but no gravity has
    /// to name Cells, as "makers" does. Cells needs as many rows as its Picture, because Make
    /// counts the height from the last row of Cells.
    /// </summary>
    public static TestLevel[] All { get; } =
    [
        new("crates", """
            ?????????
            ?B?X?Q?P?
            QGG???D?Q
            ?GG?WWW??
            D????Z??D
            ?N?H?Y?N?
            ?Q?????Q?
            """, Drops: "12345"),
        new("makers", """
            ???K?????
            ???????K?
            ?M??F????
            ???R???M?
            ??U???F??
            ????????H
            ?????????
            """, Cells: """
            .........
            .........
            .........
            .........
            .........
            .........
            c.ccc.ccc
            """, Drops: "1234512345KR"),
        new("covers", """
            ??C?C?~??
            ?CCI?~~~?
            ??V?b?~??
            ?V??bb???
            _SS?E?TT?
            __S?O?TT_
            _________
            """, Drops: "12345O"),
        new("streams", """
            ???????? 
            ????X????
            ???? ????
            ????????K
            ????? ???
            ?????????
            """, """
            vvvv^^^^v
            vvvv^^^^v
            vvvv^^^^v
            vvvv>>>^v
            vvvv^^^^v
            >>>>^^^<<
            """, """
            ....c...c
            .........
            .........
            .........
            ........b
            .........
            """, "1234K"),
        new("leaps", """
            ???????
            ???????
            ???????
               ?   
            ???????
            ?X???X?
            ???????
            """, Cells: """
            .......
            .......
            g1.2.3g
               .   
            .#.!.@.
            .......
            .......
            """, Drops: "12345"),
        new("boosters", """
            ???????
            ???????
            ??-|*??
            ??o@o??
            ??*|-??
            ???????
            ???????
            """, Drops: "123451234512345-|*o@"),
        new("fireworks", """
            ???????
            ???????
            ???????
            ???????
            ???????
            """, Drops: "1234-|*o@"),
        new("corner", """
            123
            456
            123
            """),
    ];

    /// <summary>
    /// Each sign is looked up as a key of its own and must be known there. Repeats stay:
    /// "1234512345KR" gives twelve tiles, with each colour twice.
    /// </summary>
    public Tile[] DropTiles => [.. Drops.Select(sign => Blackboard.TileDictionary[sign.ToString()])];

    public DictionaryObject Make(SeededRandom random)
    {
        // Raw strings take over the line endings of the source, so these are made plain "\n"
        // first; a null Gravity stays null.
        DictionaryObject level = BoardText.Level(Picture.ReplaceLineEndings("\n"), Gravity?.ReplaceLineEndings("\n"));
        RandomLevels.Complete(level, random);
        string[] rows = Cells?.ReplaceLineEndings("\n").Split('\n') ?? [];
        // The last row of text is y = 0: of seven rows, row 2 becomes y = 7 - 1 - 2 = 4. Null
        // Cells give no rows, so nothing is set.
        for (int row = 0; row < rows.Length; row++)
            for (int x = 0; x < rows[row].Length; x++)
                if (Property(rows[row][x]) is { } property)
                    level.Cell(x, rows.Length - 1 - row)["properties"] = new ListObject(property);
        level["randomTiles"] = new DictionaryObject { ["1"] = 0, ["2"] = 0, ["3"] = 0, ["4"] = 0, ["5"] = 0 };
        return level;
    }

    /// <summary>
    /// '2' gives ["In", 2], and '@', at index 1 of "!@#", gives ["Out", 2], so entry and exit share
    /// a number. '.' gives null, and Make leaves that cell as it is.
    /// </summary>
    private static object?[]? Property(char sign) => sign switch
    {
        'c' => ["Collector"],
        'b' => ["Break"],
        'g' => ["InOut"],
        >= '1' and <= '3' => ["In", sign - '0'],
        _ => "!@#".IndexOf(sign) is >= 0 and var number ? ["Out", number + 1] : null,
    };
}
