/*
 * Pins down the fixed-point numbers of the board, in which 4096 counts make one cell, and the
 * directions that go with them. Arithmetic, lengths, conversion, turning and both ways of storing
 * a position are checked against literal values, without a board. Up is positive y.
 */
using Brix;
using Brix.Match3;
using MapDesign;

namespace Match3.Tests;

public class PositionTests
{
    /// <summary>
    /// 1.5 times 1.5 is 2.25, or 9216 counts. A product is rounded down and not towards zero: -1
    /// times a half is -0.5 counts and gives -1.
    /// </summary>
    [Theory]
    [InlineData(6144, 6144, 9216)]
    [InlineData(4096, -6144, -6144)]
    [InlineData(-1, 2048, -1)]
    [InlineData(1, -2048, -1)]
    public void Multiplies_in_fixed_point(int a, int b, int product) => Assert.Equal(product, Position.Multiply(a, b));

    /// <summary>
    /// The sides 3 and 4 give exactly 5, but the diagonal of one cell gives 4096 where the true
    /// length is about 5793, and half a cell gives 32, the root of 1024, which is its square in
    /// counts.
    /// </summary>
    [Theory]
    [InlineData(4096, 4096, 4096)]
    [InlineData(3 * 4096, 4 * 4096, 5 * 4096)]
    [InlineData(2048, 0, 32)]
    public void Lengths_are_coarse(int x, int y, int length) => Assert.Equal(length, new Position(x, y).Magnitude);

    [Fact]
    public void Converts_between_counts_and_cells()
    {
        Assert.Equal(-2048, Position.FloatToPosition(-.5f));
        Assert.Equal(0, Position.FloatToPosition(.0001f));
        Assert.Equal(-1.5f, Position.PositionToFloat(-6144));
        // Cells are found by rounding down, so -2048, half a cell left of zero, lies in cell -1.
        Assert.Equal(new Vector2Int(-1, 0), new Position(-2048, 0).TilePosition);
        Assert.Equal(new Position(-4096, 4096), new Position(-1, 4097).FloorToInt());
        Assert.Equal("(1.5,-0.5)", new Position(6144, -2048).ToString());
    }

    /// <summary>
    /// Full turns drop out: -6 quarters are the same as 2, which turns up into down.
    /// </summary>
    [Theory]
    [InlineData(1, 4096, 0)]
    [InlineData(-1, -4096, 0)]
    [InlineData(4, 0, 4096)]
    [InlineData(-6, 0, -4096)]
    public void Turns_clockwise(int quarters, int x, int y) =>
        Assert.Equal(new Position(x, y), Position.Up.RotationClockwise(quarters));

    /// <summary>
    /// Spaces are ignored; a number that is missing or can't be read counts as 0.
    /// </summary>
    [Theory]
    [InlineData("$Position:6144,2048", 6144, 2048)]
    [InlineData("$Position: 7 , 9", 7, 9)]
    [InlineData("$Position:12", 12, 0)]
    [InlineData("$Position:a,3", 0, 3)]
    public void Reads_from_json(string text, int x, int y) =>
        Assert.Equal(new Position(x, y), Json.ToJsonObject($"\"{text}\""));

    [Fact]
    public void Travels_through_both_formats()
    {
        Assert.Equal("\"$Position:6144,2048\"", Json.Serialize(new Position(6144, 2048)));
        using var stream = new MemoryStream();
        Bson.Serialize(new BinaryWriter(stream), new Position(-1, 2));
        // One leading byte, then X and Y as little-endian 32-bit integers.
        Assert.Equal("4AFFFFFFFF02000000", Convert.ToHexString(stream.ToArray()));
        stream.Position = 0;
        Assert.Equal(new Position(-1, 2), Bson.ReadValue(new BinaryReader(stream)));
    }

    [Fact]
    public void Directions_turn_and_meet()
    {
        Assert.Equal(Direction.Bottom, Direction.Left.RotationClockwise(-1));
        Assert.Equal(Direction.Left, Direction.Bottom.RotationClockwise(5));
        Assert.Equal(Direction8W.LT, Direction.Top.To8WayInner(Direction.Bottom));
        Assert.Equal(Direction8W.Left, Direction.Left.To8WayInner(Direction.Left));
        // A map of width 0 holds no cell, not even (0, 0).
        Assert.False(Vector2Int.Zero.IsInMap(new(0, 5)));
        Assert.Equal("Invalid direction", Assert.Throws<ArgumentException>(() => Direction8W.LB.To4Way()).Message);
        Assert.Equal("Invalid direction", Assert.Throws<ArgumentException>(() => Vector2Int.One.ToDirection()).Message);
    }
}
