/*
 * Checks how tiles fall, slide, enter and pass teleports, and when a falling board may match. A
 * tile falls when the cell below it is free, and releasing an object is enough to set the refill
 * going. Its place in the grid changes at the start of a step, while its drawn position follows
 * frame by frame, so tests compare boards only after Rest. AssertInPlace then confirms that both
 * agree again.
 */
using Brix;
using Brix.Match3;
using Boards;

namespace Match3.Tests;

public class FallingTests : BoardTest
{
    // The board, its gravity, the cell whose object goes, and what the board comes to.
    [Theory]
    [InlineData("1\n2\n3", "v\nv\nv", 0, 0, ".\n1\n2")] // a column moves up as one
    [InlineData("3\n2\n1", "^\n^\n^", 0, 2, "2\n1\n.")]
    [InlineData("123", "<<<", 0, 0, "23.")]
    [InlineData("123", ">>>", 2, 0, ".12")]
    [InlineData("1\nX\n2", "v\nv\nv", 0, 0, "1\nX\n.")] // nothing passes a fixed block
    [InlineData("X1\n32", "vv\nvv", 0, 0, "X.\n12")] // what no drop can reach is filled from the side
    [InlineData("1X1\n232", "vvv\nvvv", 1, 0, ".X1\n212")] // the upper left is asked before the upper right
    [InlineData("11\n32", "vv\nvv", 0, 0, ".1\n12")] // a cell that drops can reach is not
    [InlineData("1  \n234", "v  \nv>>", 2, 0, ".  \n123")] // round a corner
    [InlineData("4  \n321", "v  \n<<<", 0, 0, "4  \n21.")] // head on they stay apart
    public void Cells_fill_up(string picture, string gravity, int x, int y, string after)
    {
        Build(picture, gravity);
        // No Settle follows: the release alone has to wake the neighbours. In X1 over 32 the 3
        // goes, the fixed X cannot drop, and so the 1 slides in from the upper right.
        Top(x, y).Release();
        Rest();
        Assert.Equal(after, BoardText.Draw());
        AssertInPlace();
    }

    [Fact]
    public void New_tiles_enter_where_streams_begin()
    {
        Field board = Build("..\n.X\n..");
        string drops = "123456";
        int next = 0;
        // Set after Build, which installs a source that gives nothing. The first five keys all
        // differ, so no match can take a new tile away.
        board.DropTile = () => Tile(drops[next++ % drops.Length].ToString());
        Settle();
        // One call for each free cell: six cells less the one that holds X.
        Assert.Equal(6 - 1, next);
        Assert.DoesNotContain('.', BoardText.Draw());
        AssertInPlace();
    }

    [Fact]
    public void A_fall_of_one_cell_takes_nine_frames()
    {
        Build("1\n.");
        Cell(0, 1).TryFall(true);
        Assert.Equal(new Vector2Int(0, 0), Top(0, 0).TilePosition); // handed over at once
        Assert.Equal(new Vector2Int(0, 1), Top(0, 0).FieldPosition.TilePosition);
        Step(2);
        // A cell is 4096 units high with its centre at 2048, so the fall starts from 6144.
        Assert.Equal(6144 - 546, Top(0, 0).FieldPosition.intY);
        Step(6);
        Assert.Equal((1, false), (Brix.Match3.Object.FallingObject, Blackboard.IsAllStayTiles));
        Step();
        // On the ninth frame the tile has arrived and no longer counts as falling, yet the board
        // reports rest only one frame later.
        Assert.Equal((0, 2048, false),
            (Brix.Match3.Object.FallingObject, Top(0, 0).FieldPosition.intY, Blackboard.IsAllStayTiles));
        Step();
        Assert.True(Blackboard.IsAllStayTiles);
    }

    [Theory]
    [InlineData("v")]
    [InlineData(">")] // the exit may lead another way
    public void Teleports_lead_on(string exit)
    {
        // The tile 2 enters at (0, 2) and comes out at (1, 0). With the exit pointing down it
        // stays there; pointing right it moves on to (2, 0), and the 1 follows through the
        // teleport.
        DictionaryObject level = BoardText.Level("1  \n2  \n   \n ..", $"v  \nv  \n   \n {exit}{exit}");
        level.Cell(0, 2)["properties"] = new ListObject(["In", 1]);
        level.Cell(1, 0)["properties"] = new ListObject(["Out", 1]);
        Build(level);
        Assert.Same(Cell(0, 2), Cell(1, 0).neighborhoods[2]);
        Cell(0, 2).TryFall(true);
        Rest();
        Assert.Equal(exit == "v" ? ".  \n1  \n   \n 2." : ".  \n.  \n   \n 12", BoardText.Draw());
        AssertInPlace();
    }

    [Fact]
    public void Gaps_can_be_bridged()
    {
        DictionaryObject level = BoardText.Level("1\n \n \n.");
        // InOut needs no number: the tile crosses the two missing cells to the next one in its
        // column.
        level.Cell(0, 3)["properties"] = new ListObject(["InOut"]);
        Build(level);
        Settle();
        Assert.Equal(".\n \n \n1", BoardText.Draw());
    }

    [Fact]
    public void Rings_are_left_open()
    {
        // The four directions lead round in a circle. One link has to be left out, or tiles would
        // run on and the board would not come to rest.
        Build("1.\n..", "^>\n<v");
        Assert.Equal(["Match3: the cell 0,1 doesn't turn into 1,1, since that would close a ring."], TakeLog());
        Settle();
        Field.Instance!.Destroy();

        DictionaryObject level = BoardText.Level("1\n2\n3");
        // The way in lies at the bottom and the way out at the top of the same column, so tiles
        // would fall through it again and again.
        level.Cell(0, 0)["properties"] = new ListObject(["In", 1]);
        level.Cell(0, 2)["properties"] = new ListObject(["Out", 1]);
        Build(level);
        Assert.Equal(["Match3: the teleport from 0,0 to 0,2 is left out, since it would close a ring."], TakeLog());
    }

    [Fact]
    public void A_match_waits_until_nothing_falls()
    {
        // On its way down the 1 passes the cell beside 11 but falls on to the row below, so it
        // must not match in passing.
        Build("1 2\n. .\n. .\n.11\n.  ");
        Settle();
        Assert.Equal(". .\n. .\n. 2\n.11\n1  ", BoardText.Draw());

        Field.Instance!.Destroy();
        // Here the lowest row is the end of the fall. The 1 completes the match there, and the 2
        // then drops into the place that becomes free.
        Build("1 2\n. .\n. .\n.11");
        Cell(0, 3).TryFall(true);
        Cell(2, 3).TryFall(true);
        Assert.Equal(2, Brix.Match3.Object.FallingObject);
        Rest();
        Assert.Equal(". .\n. .\n. .\n..2", BoardText.Draw());
    }

    [Fact]
    public void Tiles_that_only_move_cost_no_memory()
    {
        for (int round = 0; round < 2; round++) // the first one warms up
        {
            Build("1234\n2345\n" + string.Join('\n', Enumerable.Repeat("....", 20)));
            // From the lower row up, so that each tile of the upper row finds the cell below it
            // already given free.
            for (int index = 20 * 4; index < 22 * 4; index++) Field.Cells[index]!.TryFall(false);
            Step();
            long before = GC.GetAllocatedBytesForCurrentThread();
            Step(140);
            long after = GC.GetAllocatedBytesForCurrentThread();
            // All eight tiles must still be falling, or the measured frames would include landings
            // and not movement alone.
            Assert.Equal(8, Brix.Match3.Object.FallingObject);
            if (round > 0) Assert.Equal(before, after);
            Field.Instance!.Destroy();
        }
    }

    internal static void AssertInPlace()
    {
        foreach (Brix.Match3.Object obj in Field.Instance!.Objects)
        {
            // Position and cell must agree both ways: the object is drawn at the centre of its
            // cell, and the cell's own stack contains it.
            Assert.Equal(Position.Center(obj.TilePosition), obj.FieldPosition);
            Assert.NotNull(Field.GetSafeCell(obj.TilePosition)!.Find(o => o == obj));
        }
    }
}
