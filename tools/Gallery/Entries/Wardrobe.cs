/*
 * Fills a grid with models, one column to a letter: rows 0 and 1 take the heroes, the rows from 2
 * on the partners by grade.
 */
using Brix;
using Brix.Kit;
using Engine;

namespace Gallery.Entries;

/// <summary>
/// Previews: both heroes in every costume and helmet with items of rising grade, and awakened partners.
/// </summary>
public sealed class Wardrobe : IEntry
{
    private const string Letters = "ABCDEFG";
    private const int Cell = 250, Rows = 5;

    public string Name => "wardrobe";
    public (int Width, int Height) Size => (Cell * Letters.Length, Cell * Rows);

    public void Build(SceneObject canvas)
    {
        StartUp.LoadWorld();
        for (int i = 0; i < Letters.Length; i++)
        {
            string letter = Letters[i..(i + 1)];
            // The codes climb with the column in hexadecimal: column 6 has 00000012, 0100000B and
            // 0200000B, as 66 / 6 is 11. Column 0 has null in the third slot.
            ListObject worn =
                [$"{i * 3:X8}", $"01{i * 11 / 6:X6}", i == 0 ? null : $"02{i * 11 / 6:X6}", letter, null, letter];
            Player.LoadModelAsync(Place(i, 0), worn, null, "A");
            Player.LoadModelAsync(Place(i, 1), worn, null, "B");
            // Grade 1 goes to row 2, so five rows hold grades up to 3.
            for (int grade = 1; grade <= Brix.Q5.Partner.MaxGrade; grade++)
                Brix.Q5.Partner.LoadModelAsync(letter, grade * Brix.Q5.Partner.MaxLv + 1, Place(i, 1 + grade), null);
        }

        SceneObject Place(int column, int row) =>
            new SceneObject("Place", canvas, rect: true).Pin((column + .5f) / Letters.Length, (row + .9f) / Rows);
    }
}
