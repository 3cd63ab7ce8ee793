using Brix;
using Brix.Match3;
using Boards;
using Action = Brix.Match3.Action;
using Record = Brix.Match3.Record;

namespace Match3.Tests;

public class ActionTests : BoardTest
{
    private static object? Act(string method, object? data)
    {
        object? result = "not run";
        Action.Method(method, data, value => result = value);
        Assert.Equal("not run", result);
        Step();
        return result;
    }

    [Fact]
    public void Actions_change_the_board_at_the_next_frame()
    {
        Build("123\n4-X\nC..");
        Act("Hammer", new Vector2Int(0, 2));
        Assert.True(Top(0, 2).ReleaseTrigger);
        Act("DestroyTile", new Vector2Int(1, 2));
        Act("ReleaseTile", new Vector2Int(1, 2));
        Act("ReleaseTile", new Vector2Int(2, 2));
        Assert.Equal((null, "3"), (Cell(1, 2).TopObject, Top(2, 2).TileKey));
        Act("SpawnTile", new DictionaryObject { ["position"] = new Vector2Int(1, 0), ["name"] = "5", ["push"] = true });
        Act("TransformTiles", new ListObject([2, "6", 3, "1", 5, "1", 0, "2"]));
        Rest();
        Assert.Equal(".-3\n1.X\nC56".Replace("-", "."), BoardText.Draw().Replace("-", "."));
        Assert.Equal(false, Act("DoublcClick", new Vector2Int(0, 1)));
        Vector2Int booster = Field.Instance!.Objects.Single(obj => obj.TileKey == "-").TilePosition;
        Assert.Equal(true, Act("DoublcClick", booster));
        Act("Explosion", new ListObject([new Vector2Int(2, 0), new Vector2Int(1, 0)]));
        Assert.Equal("56",
            string.Concat(Field.Instance.Objects.Where(o => o.ReleaseTrigger && o.TileColor > 4).Select(o =>
                o.TileKey)));
        Rest();
    }

    [Fact]
    public void Blasts_go_off_over_a_hole()
    {
        Manager.Reset();
        ToyTiles.Make(new Tile { Key = "B", properties = [new(Brix.Match3.Tile.Property.Name.Explosion, "0,2,0")] })
            .Initialize();
        Build("123 456");
        Vector2Int hole = new(3, 0);
        Act("Explosion", new ListObject([hole, new Vector2Int(1, 0)]));
        Rest();
        Assert.Equal("12. .56", BoardText.Draw());
        Act("SpawnTile",
            new DictionaryObject { ["position"] = hole, ["name"] = "B", ["state"] = (int)Fsm.State.Destroy });
        Act("SpawnTile", new DictionaryObject { ["position"] = hole, ["name"] = "1", ["push"] = true });
        Rest();
        Assert.Equal("1.. ..6", BoardText.Draw());
        Assert.Null(RestCheck.Find());
    }

    [Fact]
    public void A_board_that_goes_drops_the_other_actions_of_its_frame()
    {
        Field board = Build("12");
        Action.Method("Hammer", Vector2Int.Zero, _ => board.Destroy());
        Action.Method("Shuffle", null, _ => Assert.Fail("The action has outlived its board."));
        Step();
        Assert.False(Field.Exists);
    }

    [Fact]
    public void Actions_outside_the_board_are_refused()
    {
        Build("12");
        Act("Hammer", new Vector2Int(2, 0));
        Act("TransformTiles", new ListObject([7, "1", 0, "?"]));
        Act("Explosion", new ListObject([new Vector2Int(0, -1), new Vector2Int(3, 3)]));
        Assert.Equal(false, Act("DoublcClick", new Vector2Int(0, 9)));
        Assert.Null(((Field.SwapResult)Act("SwapBegin",
            new DictionaryObject { ["a"] = new Vector2Int(5, 5), ["b"] = new Vector2Int(5, 6) })!).moveableA);
        Act("SwapBegin", new DictionaryObject { ["b"] = new Vector2Int(2, 0) });
        Assert.True(Top(0, 0).Fsm.IsStay);
        Assert.Equal("12", BoardText.Draw());
        Act("SpawnProjectile", new DictionaryObject { ["type"] = 9 });
        Assert.Equal(6, TakeLog().Count(line => line.Contains("is refused")));
        Assert.Throws<ArgumentException>(() => Action.Method("Nothing", null));
        Field.Instance!.Destroy();
        Assert.Throws<InvalidOperationException>(() => Action.Method("Hammer", Vector2Int.Zero));
    }

    [Fact]
    public void A_recording_plays_the_board_again()
    {
        DictionaryObject level = BoardText.Level("112\n331");
        level["level"] = 7;
        Blackboard.level = level;
        Build(level);
        Step(3);
        Action.Method("SwapBegin", new DictionaryObject { ["a"] = new Vector2Int(2, 0), ["b"] = new Vector2Int(2, 1) },
            result =>
                Brix.Match3.Timer.Current!.Invoke(
                    () => Action.Method("SwapEnd", ((Field.SwapResult)result!).ToDictionary()), 18));
        Step(60);
        string end = BoardText.Draw();
        Assert.Equal("...\n332", end);
        Record.Info info = Record.Setting;
        string recording = Json.Serialize(Record.Records);
        Assert.Equal((7, info.seed), (info.Dictionary!.Int("level"), info.Dictionary.Int("seed")));
        Field.Instance!.Destroy();

        Record.Playback(info, (DictionaryObject)Json.ToJsonObject(recording)!);
        Build(level);
        Assert.Equal(info.seed, FixedRandom.seed);
        bool ran = false;
        Action.Method("Hammer", Vector2Int.Zero, _ => ran = true);
        for (int i = 0; i < 63; i++) Record.UpdateTimer(0);
        Assert.Equal((end, false, false), (BoardText.Draw(), ran, Record.Play));
    }
}
