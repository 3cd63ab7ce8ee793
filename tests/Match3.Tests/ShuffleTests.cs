/*
 * Tests what a board does when play is stuck: it shuffles, falls back to a booster or new tiles,
 * or shows a hint. The shuffle tests build a board from a picture, ask for a shuffle through the
 * private helper and read the results that the event left in one list. A null in that list stands
 * for a shuffle that was not made. The hint test advances the scene loop instead and listens to
 * the events of the tiles.
 */
using Brix;
using Brix.Match3;
using Engine;
using Boards;
using Action = Brix.Match3.Action;
using Event = Brix.Match3.Object.Event;

namespace Match3.Tests;

public class ShuffleTests : BoardTest
{
    private readonly List<Queue<(int From, int To)>?> shuffles = [];

    /// <summary>
    /// Listens for just the one step, so an entry in the list comes from this call and
    /// Assert.Single can count it.
    /// </summary>
    private void Shuffle(DictionaryObject? data = null)
    {
        Blackboard.onShuffle += shuffles.Add;
        Action.Method("Shuffle", data ?? new());
        Step();
        Blackboard.onShuffle -= shuffles.Add;
    }

    [Theory]
    [InlineData("1234\n2341\n3412\n4123")]
    [InlineData("12X34\n23X41\n3412X\nX1234\n234X1")]
    [InlineData("12X\n31X\nXXX")]
    public void A_shuffled_board_has_a_move_and_no_match(string picture)
    {
        // The last picture has just three loose tiles among the X cells, so no order of them gives
        // a move and a null is expected.
        bool possible = !picture.EndsWith("XXX", StringComparison.Ordinal);
        for (int seed = 1; seed <= 20; seed++)
        {
            FixedRandom.Seed(seed);
            Build(picture);
            shuffles.Clear();
            Shuffle(new() { ["EnableFail"] = true });
            Assert.Equal(possible, Assert.Single(shuffles) is not null);
            // Sorting the characters compares which tiles are there without regard to their place:
            // a shuffle may move tiles but not add, lose or change one.
            Assert.Equal(picture.Order(), BoardText.Draw().Order());
            Rest();
            Assert.Null(RestCheck.Find());
            PlayTips.BuildTip();
            // Comparison binds tighter than equality, so this reads possible == (PlayTips.to >=
            // 0): a negative target means that no move was found.
            Assert.True(possible == PlayTips.to >= 0,
                seed + "\n" + BoardText.Draw() + string.Join(" ", shuffles[0] ?? []));
            Field.Instance!.Destroy();
        }
    }

    [Fact]
    public void A_hopeless_board_gets_a_booster_or_new_tiles()
    {
        Blackboard.ShuffleFailedBooster = "*";
        Build("X12\n.XX");
        Shuffle();
        Assert.Equal("X12\n*XX", BoardText.Draw());
        Assert.Null(Assert.Single(shuffles));

        Field.Instance!.Destroy();
        Blackboard.ShuffleFailedBooster = "";
        Field board = Build("12U");
        int resets = 0;
        // A reset with a third key adds 1000, so the expected total of 10 also proves that U was
        // left alone in all ten.
        Blackboard.onReset += keys => resets += keys[2] is null ? 1 : 1000;
        // New tiles are all 3, and two of them beside U can't make a match, so the board stays
        // hopeless however often it is reset.
        board.DropTile = () => Tile("3");
        shuffles.Clear();
        Blackboard.onShuffle += shuffles.Add;
        Shuffle();
        Step(100);
        Assert.Equal((10, "33U"), (resets, BoardText.Draw())); // it gives up, and the next rest may ask again
        Assert.Null(Assert.Single(shuffles));
    }

    [Fact]
    public void A_moving_board_is_not_shuffled()
    {
        Build("1234\n2341\n3412\n.123");
        // Sets one tile falling before the request, which must then be answered with null.
        Cell(0, 1).TryFall(true);
        Shuffle();
        Assert.Null(Assert.Single(shuffles));
    }

    // The move shown, and the tiles it would match.
    [Theory]
    [InlineData("1121\n3343", "3,0>2,0", 60)]
    [InlineData("12\n34", "shuffle", 6)]
    [InlineData("1-\n|4", "focus - ", 6)]
    [InlineData("1--\n23X", "2,1>1,1", 6)]
    public void After_a_while_a_hint_is_shown(string picture, string hint, int frames)
    {
        new SceneObject("Pump").Add<BehaviourManager>();
        Build(picture);
        var shown = new List<string>();
        foreach (Brix.Match3.Object obj in Field.Instance!.Objects)
        {
            obj.AddEvent(e =>
            {
                // Rows count from the bottom: in 1121 over 3343 the last 3 at 3,0 moves to 2,0 and
                // completes 333.
                if (e == Event.TipMove) shown.Add(
                    $"{obj.TilePosition.X},{obj.TilePosition.Y}>{Blackboard.MoveToPivot.X},{Blackboard.MoveToPivot.Y}");
                if (e == Event.TipFocus) shown.Add($"focus {obj.TileKey}");
            });
        }
        Blackboard.onShuffle += _ => shown.Add("shuffle");
        Blackboard.ShuffleFailedBooster = "*";
        // Nothing may show until two frames before the limit; the five frames after that leave
        // some slack. For 60 that is 58 silent frames and a hint by frame 63.
        for (int i = 0; i < frames - 2; i++) SceneLoop.Current.Advance(Clock.DefaultStep);
        Assert.Empty(shown);
        for (int i = 0; i < 5; i++) SceneLoop.Current.Advance(Clock.DefaultStep);
        Assert.Contains(hint.Trim(), shown);
    }
}
