/*
 * Plays moves and hits on small boards drawn as text and compares the outcome with another such
 * picture. Each test builds a board, acts on it by a swap, a fall, a release or a change of state,
 * lets frames pass, and then reads the board or what its listeners noted. Rest lets the board
 * settle, while Step advances it by counted frames where the moment matters. The last line of a
 * picture is y = 0, so in "112\n331" the cell (2, 0) holds a 1 and (2, 1) the 2.
 */
using Brix;
using Brix.Match3;
using Boards;
using Event = Brix.Match3.Object.Event;

namespace Match3.Tests;

public class MatchTests : BoardTest
{
    // What a move from one cell to another does to the board, when nothing new enters.
    [Theory]
    [InlineData("112\n331", 2, 0, 2, 1, true, "...\n332")]
    [InlineData("112\n331", 2, 1, 2, 0, true, "...\n332")]
    [InlineData("112\n333", 0, 1, 1, 1, false, "112\n333")]
    [InlineData("1121\n3313", 2, 0, 2, 1, true, "..-.\n3323")]
    [InlineData("11.\n331", 2, 0, 2, 1, true, "...\n33.")] // into an empty cell
    [InlineData("1.\n23", 0, 1, 1, 1, false, "1.\n23")]
    [InlineData("1X\n23", 0, 1, 1, 1, false, "1X\n23")]
    [InlineData("12\n34", 0, 1, -1, 1, false, "12\n34")]
    public void A_move_stands_when_it_makes_a_match(
        string picture, int ax, int ay, int bx, int by, bool success, string after)
    {
        // In the first case the 1 at (2, 0) and the 2 at (2, 1) change places, the upper row
        // becomes 111 and goes. Four in a row leave a "-" in the cell moved into. The refused
        // moves swap two equal tiles, or lead to an empty cell without a match, to an X or off the
        // board; the 333 that already stood there stays too.
        Build(picture);
        Assert.Equal(success, Swap(new(ax, ay), new(bx, by)).success);
        Rest();
        Assert.Equal(after, BoardText.Draw());
        FallingTests.AssertInPlace();
    }

    [Fact]
    public void The_views_hear_how_a_move_goes()
    {
        Build("12\n34");
        var heard = new List<(Event, Vector2Int)>();
        // MoveToPivot has to be read while the event is raised: it differs for the two objects of
        // one swap, each being told the other's cell.
        Top(0, 0).AddEvent(e => heard.Add((e, Blackboard.MoveToPivot)));
        Top(1, 0).AddEvent(e => heard.Add((e, Blackboard.MoveToPivot)));
        Field.SwapResult result = Swap(new(0, 0), new(1, 0));
        Assert.Equal([(Event.SwapRollBack, new(1, 0)), (Event.SwapRollBack, new(0, 0))], heard);
        Assert.Equal(Blackboard.swapRollbackFrame, result.swapFrame);
        heard.Clear();
        // (0, -1) lies below the board, so just the object that tried to leave hears of it.
        Swap(new(0, 0), new(0, -1));
        Assert.Equal([(Event.SwapBlock, new(0, -1))], heard);
        heard.Clear();
        Assert.True(Swap(new(0, 0), new(1, 0), forceMove: true).success);
        Assert.Equal(
            [(Event.SwapSuccess, new(1, 0)), (Event.SwapSuccess, new(0, 0)), (Event.MatchPivot, new(1, 0))], heard);
        Assert.Equal("12\n43", BoardText.Draw());
    }

    [Fact]
    public void Swapped_objects_keep_their_places_until_the_end()
    {
        Field board = Build("112\n331");
        Field.SwapResult result = board.SwapBegin(new(2, 0), new(2, 1), false);
        Assert.Equal("111\n332", BoardText.Draw());
        // SwapBegin already puts the objects into each other's cells, as the drawing shows, but
        // TilePosition lags behind until SwapEnd.
        Assert.Equal(new Vector2Int(2, 0), result.moveableA!.TilePosition);
        DictionaryObject data = result.ToDictionary();
        // The dictionary gives cells by index, y times the width plus x: 1 * 3 + 2 = 5 for the
        // first object, where it now lies, and 2 for the second.
        Assert.Equal((5, 2, true), (data.Int("moveableA"), data.Int("moveableB"), data.Bool("success")));
        Assert.False(result.moveableA.Fsm.CheckTransition(Fsm.State.Destroy));
        Step(result.swapFrame);
        board.SwapEnd(result);
        Assert.Equal(new Vector2Int(2, 0), result.moveableB!.TilePosition);
        Rest();
    }

    [Fact]
    public void Greater_shapes_take_their_cells_first()
    {
        Field board = Build("..1..\n11.11\n22123\n33123");
        var matches = new List<int>();
        Blackboard.onMatchTiles += cells => matches.Add(cells.Length);
        // The 1 on top drops into the gap at (2, 2) and completes a row of five and a column of
        // three at once. They share a cell, so one match of 5 + 3 - 1 = 7 cells is reported, and
        // the @ it leaves ends at the bottom of the column.
        Cell(2, 3).TryFall(true);
        Rest();
        Assert.Equal([7], matches);
        Assert.Equal(".....\n.....\n22.23\n33@23", BoardText.Draw());
        Assert.Equal(0, board.Objects.Count(obj => obj.ReleaseTrigger));
    }

    // A durable tile goes with its last hit; without a placement list it has only one.
    [Theory]
    [InlineData(3, 3)]
    [InlineData(1, 1)]
    [InlineData(null, 1)]
    public void Durable_tiles_take_their_hits(int? durability, int hits)
    {
        DictionaryObject level = BoardText.Level("D");
        if (durability is { } value) level.Cell(0, 0).List("tiles", true).Add(new ListObject([value]));
        Build(level);
        int damages = 0, destroyed = 0;
        Top(0, 0).AddEvent(e =>
        {
            if (e == Event.Damage) damages++;
            if (e == Event.Destroy) destroyed++;
        });
        for (int hit = 1; hit <= hits; hit++)
        {
            // Destroy is heard with the last hit, while each hit, the last included, raises
            // Damage.
            Assert.Equal(0, destroyed);
            Top(0, 0).Fsm.Transition(Fsm.State.Destroy);
        }
        Assert.Equal((hits, 1), (damages, destroyed));
        // After destroyFrame frames the object still lies in its cell; the next frame takes it
        // away.
        Step(Blackboard.destroyFrame);
        Assert.NotNull(Cell(0, 0).TopObject);
        Step();
        Assert.Null(Cell(0, 0).TopObject);
    }

    [Fact]
    public void Indestructible_boosters_rest_after_a_swap()
    {
        Build("U1");
        // Null means that the transition was refused.
        Assert.Null(Top(0, 0).Fsm.Transition(Fsm.State.Destroy));
        Swap(new(0, 0), new(1, 0), forceMove: true);
        Rest();
        Assert.Equal("1U", BoardText.Draw());
    }

    [Fact]
    public void A_falling_object_is_destroyed_in_the_middle_of_its_cell()
    {
        Build("1\n.\n.\n2");
        Cell(0, 3).TryFall(true);
        Step(3);
        Brix.Match3.Object hit = Top(0, 2);
        // A hit during the fall leads to FallDestroy: the object no longer counts as falling, but
        // moves on to the middle of (0, 2) before it is released, in the sixth or seventh frame
        // after the hit.
        Assert.IsType<Fsm.FallDestroy>(hit.Fsm.Transition(Fsm.State.Destroy));
        Assert.Equal(0, Brix.Match3.Object.FallingObject);
        Step(5);
        Assert.False(hit.ReleaseTrigger);
        Step(2);
        Assert.True(hit.ReleaseTrigger);
        Assert.Equal(Position.Center(new(0, 2)), hit.FieldPosition);
        Rest();
        Assert.Equal(".\n.\n.\n2", BoardText.Draw());
    }

    [Fact]
    public void Collectable_tiles_leave_on_a_collector()
    {
        DictionaryObject level = BoardText.Level("K\n1\n2");
        level.Cell(0, 0)["properties"] = new ListObject(["Collector"]);
        Build(level);
        // Releasing the 2 and then the 1 lets K sink from (0, 2) to the collector at (0, 0).
        Top(0, 0).Release();
        Rest();
        Top(0, 0).Release();
        Rest();
        Assert.Equal(".\n.\nK", BoardText.Draw());
        // Rest ends while K is still drawn; it takes destroyFrame more frames to go.
        Step(Blackboard.destroyFrame);
        Assert.Equal(".\n.\n.", BoardText.Draw());
    }

    [Fact]
    public void Two_boosters_go_off_together_or_go_whole()
    {
        Build("-|1\n234");
        // Both boosters are used up, yet the 1 in their row and the tiles below stay, so neither
        // clears its line.
        Swap(new(0, 1), new(1, 1));
        Rest();
        Assert.Equal("..1\n234", BoardText.Draw());
        FallingTests.AssertInPlace();
    }
}
