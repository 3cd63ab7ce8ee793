/*
 * Checks what a cell knows: its neighbours turned by gravity, the cell its stream leads to, and
 * the stack of objects in it. A cell's directions count in its own frame, where its gravity points
 * down, so the same slot means the same role whichever way tiles fall.
 */
using Brix;
using Brix.Match3;

namespace Match3.Tests;

public class CellTests : BoardTest
{
    // The eight neighbours in the cell's own frame, from the left clockwise, as indexes of a board of nine.
    [Theory]
    [InlineData('v', "3 6 7 8 5 2 1 0")]
    [InlineData('<', "7 8 5 2 1 0 3 6")]
    [InlineData('^', "5 2 1 0 3 6 7 8")]
    [InlineData('>', "1 0 3 6 7 8 5 2")]
    public void Neighbours_turn_with_gravity(char gravity, string around)
    {
        string row = new(gravity, 3);
        Build("...\n...\n...", $"{row}\n{row}\n{row}");
        // Slot 2 is the side tiles come from and slot 6 the side they leave by. For 'v' in the
        // middle these are 7 above and 1 below; for '<' they are 5 and 3.
        Assert.Equal(around, string.Join(' ', Cell(1, 1).neighborhoods.Select(cell => cell!.FieldIndex)));
    }

    [Fact]
    public void A_stream_turns_into_the_next()
    {
        Build(".. \n.. \n...", "v< \nv< \nv>>");
        Cell corner = Cell(0, 0);
        // Nothing lies below the corner, so its stream takes the direction of the cell to the
        // right. Left and right turn along with it: left of a stream to the right is the lower
        // side.
        Assert.Equal((new Vector2Int(1, 0), new Vector2Int(1, -1), new Vector2Int(1, 1)),
            (corner.OutVector, corner.OutLeftVector, corner.OutRightVector));
        Assert.Same(Cell(1, 0), corner.OutCell);
        Assert.Same(corner, Cell(0, 1).OutCell);
        Assert.Same(corner, Cell(1, 0).neighborhoods[2]);
    }

    [Fact]
    public void Objects_lie_by_layer_and_colours_show_through()
    {
        Build("1");
        Cell cell = Cell(0, 0);
        Push("_");
        Assert.Equal(("1", 1), (cell.TopObject!.TileKey, cell.CurrentColor));
        Push("C");
        Assert.Equal(("C", 1), (cell.TopObject.TileKey, cell.CurrentColor));
        Brix.Match3.Object second = Push("2");
        // The 2 comes last but lies beneath C, because the layer decides first. Within one layer
        // the newer object lies on top.
        Assert.Equal("C21_", string.Concat(Stack().Select(o => o.TileKey)));
        second.Release();
        Push("S");
        // Unlike C, S hides the colour beneath it, and the cell reports 0, no colour.
        Assert.Equal(("SC1_", 0), (string.Concat(Stack().Select(o => o.TileKey)), cell.CurrentColor));

        Brix.Match3.Object Push(string key)
        {
            Brix.Match3.Object obj = Field.Instance!.SpawnTile(Tile(key), null, cell.FieldPosition);
            cell.PushObject(obj);
            return obj;
        }

        IEnumerable<Brix.Match3.Object> Stack()
        {
            for (Brix.Match3.Object? obj = cell.TopObject; obj is not null; obj = obj.Prev) yield return obj;
        }
    }
}
