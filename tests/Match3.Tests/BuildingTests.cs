/*
 * Checks how a level becomes a board: random tiles are drawn by weight, faulty data is passed over
 * with a warning, and events and counts follow the board from creation to its end. Only one board
 * may stand at a time, so a test that needs several destroys each before it creates the next.
 * Warnings have to be fetched with TakeLog, because the base class fails a test that leaves some
 * behind. The last test swaps the toy tiles for the shipped asset and checks its boosters.
 */
using Brix;
using Brix.Match3;
using Boards;

namespace Match3.Tests;

public class BuildingTests : BoardTest
{
    /// <summary>
    /// Bounds are running sums of the weights. Zeros share what is missing to 100: beside a 50 two
    /// of them get 25 each, giving 75 and 100. Three zeros get 33 each in whole numbers and end at
    /// 99. Without zeros nothing is stretched, so 30 and 30 end at 60.
    /// </summary>
    [Theory]
    [InlineData("{\"1\":50,\"2\":0,\"3\":0}", "1 50, 2 75, 3 100")]
    [InlineData("{\"1\":30,\"2\":30}", "1 30, 2 60")]
    [InlineData("{\"1\":0,\"2\":0,\"3\":0}", "1 33, 2 66, 3 99")]
    public void Weights_become_bounds(string weights, string bounds)
    {
        Field.Role[] roles = Field.MakeRole((DictionaryObject)Json.ToJsonObject(weights)!);
        Assert.Equal(bounds, string.Join(", ", roles.Select(role => $"{role.Key} {role.Bound}")));
    }

    [Fact]
    public void Random_tiles_make_no_match()
    {
        DictionaryObject level = BoardText.Level(string.Join('\n', Enumerable.Repeat("?????????", 9)));
        // At 90 of 100 the draw is nearly always a 1, so the builder constantly has to avoid a
        // third one in a row or a square.
        level["randomTiles"] = new DictionaryObject { ["1"] = 90, ["2"] = 5, ["3"] = 5 };
        for (int seed = 1; seed <= 20; seed++)
        {
            // A fixed seed for each round makes a failing board come back in the next run.
            FixedRandom.Seed(seed);
            Manager.Instance!.CreateField(level);
            Assert.Null(RestCheck.Find());
            Assert.DoesNotContain('.', BoardText.Draw());
            Field.Instance!.Destroy();
        }
    }

    [Fact]
    public void Where_every_colour_matches_a_booster_stands()
    {
        // A 1 would complete three in a row, and the weights name no other colour, so the free
        // cell gets a booster.
        DictionaryObject level = BoardText.Level("11?");
        level["randomTiles"] = new DictionaryObject { ["1"] = 100 };
        Build(level);
        Assert.Equal("11*", BoardText.Draw());
    }

    [Fact]
    public void A_damaged_level_leaves_cells_empty_and_is_logged()
    {
        DictionaryObject level = BoardText.Level("2 3\nZ1?");
        ListObject field = level.List("field", true);
        // Index 5 is the 3 at the upper right. Without its entry the list is one short of the 3 by
        // 2 cells.
        field.RemoveAt(5);
        level.Cell(1, 0)["direction"] = 7;
        level.Cell(1, 0)["properties"] = new ListObject(["In", 4]);
        Build(level);
        Assert.Equal("2 .\n.1.", BoardText.Draw());
        Assert.Equal(
            [
                "Match3: the level describes 5 of 6 cells. The rest is empty.",
                "Match3: cell 1 of the level falls in direction 7, which there isn't. It falls down.",
                "Match3: there is no tile \"Z\" (cell 0 of the level). Its place stays empty.",
                "Match3: the teleport 4 of the level has only one end. It is left out.",
                "Match3: cell 2 wants a random tile, but the level names none. It stays empty.",
            ], TakeLog());
        // The damaged board must still be able to run. Any further warning on the way would fail
        // the test at its end.
        Settle();
    }

    [Fact]
    public void A_board_comes_and_goes_whole()
    {
        var heard = new List<string>();
        Field.onCreated += () => heard.Add("created");
        Field.onDestroy += () => heard.Add("destroyed");
        // Kept in a variable, since unbinding needs the same delegate that was bound.
        Action<Brix.Match3.Object> entered = obj => heard.Add($"{obj.TileKey} at {obj.TilePosition.X}");
        Field.BindObjectOnField("2", entered);
        Field board = Build("121");
        Assert.Equal((true, true, true), (Field.Exists, Blackboard.IsAllStayTiles, Blackboard.IsFreeze));
        Assert.Throws<InvalidOperationException>(() => Build("1"));
        Top(0, 0).Fsm.Transition(Fsm.State.Swap);
        Assert.False(Blackboard.IsFreeze);
        board.Destroy();
        Assert.Equal((0, 0, 0, null),
            (Brix.Match3.Object.ActiveObject, Brix.Match3.Object.StayObject, Field.Cells.Length,
                Field.GetSafeCell(Vector2Int.Zero)));

        Build("2");
        Assert.Equal((true, true), (Blackboard.IsAllStayTiles, Blackboard.IsFreeze));
        Field.UnBindObjectOnField("2", entered);
        // The 2 enters while the board is still being built, hence before "created". The second
        // board reports only its tile: the binding to a key outlives a board, while the handler of
        // onCreated is not called again.
        Assert.Equal(["2 at 1", "created", "destroyed", "2 at 0"], heard);
    }

    [Fact]
    public void Cells_are_counted_in_areas()
    {
        Build(string.Join('\n', Enumerable.Repeat(".......", 3)));
        // An area reaches its given distance to both sides and is cut at the edge. On a board 7
        // wide, (1, 1) around cell 0 leaves 0, 1, 7 and 8.
        Assert.Equal([0, 1, 7, 8], Extentions.ToIndexs(Vector2Int.Zero, 0, [new(1, 1)]));
        // The 1 is the place in the list to start from, so (9, 9), which would cover the whole
        // board, is passed over. The row gives 9 to 11, the column adds 3 and 17, and the shared
        // cell 10 comes only once.
        Assert.Equal([9, 10, 11, 3, 17], Extentions.ToIndexs(new(3, 1), 1, [new(9, 9), new(1, 0), new(0, 1)]));
        Assert.Empty(Extentions.ToIndexs(new(3, 1), new(2, -1), true, 7, false));
        Assert.Equal([10, 11], Extentions.ToIndexs(new(3, 1), new(2, -1), false, 7, true));
        // The second vector is a size. Columns -1 to 1 shrink to 0 and 1, rows 1 to 9 to 1 and 2,
        // which leaves 2 by 2 from (0, 1).
        Assert.Equal((new(0, 1), new(2, 2)), Extentions.FieldClamp(new(-1, 1), new(3, 9)));
    }

    [Fact]
    public void The_games_own_tiles_are_an_engine_asset()
    {
        // The base constructor has already installed the toy tiles, which have to go first.
        Manager.Reset();
        Initialization.instance = new() { InitializeAssets = [new Assets(), new Manager.Shipped()] };
        Initialization.Initialize();
        Manager asset = Manager.Instance!;
        Assert.All(asset.boosters, booster => Assert.True(booster.tile.IsFlag(Brix.Match3.Tile.Flag.부스터)));
        string[] boosters = [.. asset.boosters.Select(booster => booster.tile.Key)];
        // Runs over all ordered pairs, also a booster with itself. An entry may name the pair in
        // either direction.
        Assert.All(from a in boosters from b in boosters select (a, b), pair =>
            Assert.Contains(asset.combineTiles, c =>
                c.from == pair.a && c.to.Contains(pair.b) || c.from == pair.b && c.to.Contains(pair.a)));
    }
}
