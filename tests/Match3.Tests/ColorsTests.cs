/*
 * Checks how matches are measured and foreseen. A Combination starts at one cell with a given
 * colour and collects the matching cells, names their shape and proposes a place for the booster.
 * CheckMatch answers beforehand whether a colour would match in a cell that does not hold it yet.
 * Both go by the colour that a cell shows, which may belong to a covered tile.
 */
using Brix;
using Brix.Match3;
using MapDesign;
using Boards;

namespace Match3.Tests;

public class ColorsTests : BoardTest
{
    // The measured cell, its shape, where the booster goes, and the matched cells.
    [Theory]
    [InlineData("1111", 0, 0, Colors.Match._4x1, 1, "0 1 2 3")]
    [InlineData("1112", 2, 0, Colors.Match._3, 1, "2 1 0")]
    [InlineData("11111", 4, 0, Colors.Match._5, 2, "4 3 2 1 0")]
    [InlineData("1\n1\n1\n1", 0, 3, Colors.Match._1x4, 1, "3 2 1 0")]
    [InlineData("112\n112", 1, 1, Colors.Match._2x2, 0, "4 3 1 0")]
    [InlineData("122\n122\n111", 0, 0, Colors.Match._3x3, 0, "0 3 6 1 2")]
    [InlineData("122\n122\n111", 2, 0, Colors.Match._3, 1, "2 1 0")]
    [InlineData("112\n111", 1, 0, Colors.Match._2x2, 1, "1 0 4 2 3")]
    [InlineData("212\n111", 1, 0, Colors.Match._3, 1, "1 0 2")]
    [InlineData("12\n21", 0, 0, Colors.Match.None, 0, "")]
    public void Names_the_shape_of_a_match(string picture, int x, int y, Colors.Match shape, int pivot, string cells)
    {
        Build(picture);
        var match = new Colors.Combination(new(x, y), Cell(x, y).CurrentColor);
        Assert.Equal(shape, match.match);
        Assert.Equal(cells, string.Join(' ', match.Indexes));
        // Without a match there are no cells, so no place is asked for.
        if (shape != Colors.Match.None) Assert.Equal(pivot, match.CaclDefaultPivot());
    }

    [Fact]
    public void Five_crossed_by_a_pair_keeps_both_lines()
    {
        Build("22122\n22122\n11111");
        var match = new Colors.Combination(new(2, 0), 1);
        // The row of five and the two ones above its middle make 7 cells. The row names the shape,
        // but the column is still part of the match.
        Assert.Equal((Colors.Match._5, 2, 7), (match.match, match.CaclDefaultPivot(), match.Indexes.Length));
    }

    // Whether a colour put into the free cell would make a match, coming from nowhere or in a direction.
    [Theory]
    [InlineData("11.2", Direction8W.Max, true)]
    [InlineData("11.2", Direction8W.Right, false)]
    [InlineData("1.12", Direction8W.Max, true)]
    [InlineData("1.12", Direction8W.Left, false)]
    [InlineData("1.\n11", Direction8W.Max, true)]
    [InlineData("1.\n21", Direction8W.Max, false)]
    [InlineData("2.1\n121", Direction8W.Max, false)]
    [InlineData("2.\n21\n21", Direction8W.Bottom, true)]
    [InlineData("2.\n21\n21", Direction8W.Top, false)]
    public void Foresees_a_match(string picture, Direction8W move, bool matches)
    {
        Build(picture);
        Vector2Int free = Field.Instance!.CellIndexs.Select(i => Extentions.ToTilePosition(i)).First(p =>
            Field.GetSafeTopObject(p) is null);
        Assert.Equal(matches, Colors.CheckMatch(1, free, move));
        // Colour 0 is no colour and may not match, whatever lies around.
        Assert.False(Colors.CheckMatch(0, free, move));
    }

    [Fact]
    public void A_match_of_fixed_covers_has_no_place_for_a_booster()
    {
        Build("11112");
        foreach (int x in (int[])[0, 1, 2, 3])
            Cell(x, 0).PushObject(Field.Instance!.SpawnTile(Tile("C"), null, Cell(x, 0).FieldPosition));
        Assert.Equal("CCCC2", BoardText.Draw());
        // The colour is asked of the cell, where the ones show through their covers. The match is
        // found as usual, but -1 says that none of its cells can take the booster.
        var match = new Colors.Combination(Vector2Int.Zero, Cell(0, 0).CurrentColor);
        Assert.Equal((Colors.Match._4x1, -1), (match.match, match.CaclDefaultPivot()));
    }
}
