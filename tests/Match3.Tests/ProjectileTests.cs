/*
 * Fires the projectiles of the board and checks what they hit, in which order and in which frame.
 * A test sets up a few toy tiles or the full set, draws a board, and gets its projectile from a
 * booster that is set off, through Shot, or from the action that spawns one by name, through Fire.
 * Many expectations rest on 60 frames a second and 4096 counts to a cell: at 10 cells a second a
 * cell takes 6 frames. Projectile.Count tells whether a shot is still under way.
 */
using System.Numerics;
using Brix;
using Brix.Match3;
using Boards;
using Event = Brix.Match3.Object.Event;
using Flag = Brix.Match3.Tile.Flag;
using Name = Brix.Match3.Tile.Property.Name;

namespace Match3.Tests;

public class ProjectileTests : BoardTest
{
    private readonly List<string> hits = [];

    private static void Use(params Tile[] tiles)
    {
        Manager.Reset();
        ToyTiles.Make(tiles).Initialize();
    }

    /// <summary>
    /// In the projectile text the second number of the middle pair picks the kind: 0 gives a
    /// ProjectileStraight, 2 a ProjectileTarget.
    /// </summary>
    private static Tile Booster(string key, string projectile, Flag more = Flag.None) =>
        new() { Key = key, flag = Flag.부스터 | more, properties = [new(Name.Projectile, projectile)] };

    /// <summary>Notes the cells in the order they are hit.</summary>
    private void Watch()
    {
        // This reaches the objects that are on the board now, so it has to be called after Build
        // and before the shot.
        foreach (Brix.Match3.Object obj in Field.Instance!.Objects)
            obj.AddEvent(e =>
            {
                if (e is Event.Destroy or Event.DrillBlock) hits.Add($"{obj.TilePosition.X}{obj.TilePosition.Y}");
            });
    }

    /// <summary>
    /// Returns the projectile that a booster fires. The listener is added first because the event
    /// comes during the transition itself, and eventValue is read inside it.
    /// </summary>
    private static T Shot<T>(int x, int y) where T : Projectile
    {
        Projectile? shot = null;
        Top(x, y).AddEvent(e => { if (e == Event.Projectile) shot = (Projectile)Blackboard.eventValue!; });
        Top(x, y).Fsm.Transition(Fsm.State.Destroy);
        return (T)shot!;
    }

    /// <summary>
    /// Fills in type and id, then spawns the projectile through the action's name. Without a
    /// position the id is made for (0, 0). The step at the end counts towards the frames that the
    /// tests reckon with.
    /// </summary>
    private static void Fire(ProjectileType type, DictionaryObject data)
    {
        data["type"] = (int)type;
        data["id"] = NetworkID.NewID(data.ConvertValue("position", Vector2Int.Zero));
        Brix.Match3.Action.Method("SpawnProjectile", data);
        Step();
    }

    // The drill's speed, the board, the cell that fires, and what is hit in turn.
    [Theory]
    [InlineData("10,0", "1X2X>3X.4", 4, 0, "40 50 60 80")]
    [InlineData("-10,0", "1X2X>3X.4", 4, 0, "40 30 20 10 00")]
    [InlineData("0,10", "1\n \nX\n>", 0, 0, "00 01 03")] // over holes
    [InlineData("10,0", ">1Q2", 0, 0, "00 10 20")] // up to a block
    public void A_drill_hits_what_lies_on_its_way(string speed, string picture, int x, int y, string hit)
    {
        // The drill begins with its own cell, 40 in the first case, passes over the empty cell 7
        // and ends with 80. Q is hit as well but stops the drill, so the 2 behind it is spared.
        Use(Booster(">", $"1,0:0,0:{speed}", Flag.고정), new Tile { Key = "Q", flag = Flag.블록 | Flag.고정 });
        Build(picture);
        Watch();
        Shot<ProjectileStraight>(x, y);
        Assert.Equal(1, Projectile.Count);
        Rest();
        Assert.Equal(hit, string.Join(' ', hits));
        Step(60);
        Assert.Equal((0, true), (Projectile.Count, Blackboard.IsFreeze));
    }

    [Fact]
    public void A_drill_hits_a_lasting_blocker_once_and_goes_on()
    {
        Use(Booster(">", "1,0:0,0:4,0", Flag.고정), new Tile { Key = "H", flag = Flag.고정 | Flag.내구도 });
        DictionaryObject level = BoardText.Level(">H1");
        // The 9 lets H outlast more than one hit. A single Damage shows that the drill strikes it
        // once while passing through, and the 1 behind it is still cleared.
        level.Cell(1, 0).List("tiles", true).Add(new ListObject { 9 });
        Build(level);
        int damages = 0;
        Top(1, 0).AddEvent(e => damages += e == Event.Damage ? 1 : 0);
        Shot<ProjectileStraight>(0, 0);
        Step(60);
        Rest();
        Assert.Equal((1, ".H."), (damages, BoardText.Draw()));
    }

    [Fact]
    public void A_view_may_keep_a_drill()
    {
        Use(Booster(">", "1,0:0,0:6,0"));
        Blackboard.View = new Window();
        Build(">1");
        ProjectileStraight drill = Shot<ProjectileStraight>(0, 0);
        // With menualRelease set the drill stays counted and keeps moving after it has left the
        // screen, until Release is called.
        drill.menualRelease = true;
        int left = 0;
        Vector3 at = default;
        drill.onOffScreen = () => left++;
        drill.onUpdatePosition = position => at = position;
        Step(29); // from 0.5 to the rim of what is seen, at 409 counts a frame
        Assert.Equal((0, 1), (left, Projectile.Count));
        // After 29 frames the drill was near 0.5 + 29 * 0.1 = 3.4, now it is near 4.4. onOffScreen
        // came somewhere between, and once, not in each frame outside.
        Step(10);
        Assert.Equal((1, 1), (left, Projectile.Count));
        Assert.InRange(at.X, 4.3f, 4.5f);
        drill.Release();
        // A second Release mustn't lower the count again.
        drill.Release();
        Assert.Equal(0, Projectile.Count);
    }

    /// <summary>
    /// Gives the board a fixed seen area, so that the frame in which the drill leaves it can be
    /// reckoned.
    /// </summary>
    private sealed class Window : IBoardView
    {
        public Rect CameraCulling => new(0, 0, 3, 3);
    }

    [Fact]
    public void Homing_shots_of_a_wave_take_different_cells()
    {
        Use(Booster("h", "1,0:0,2:0.1,10"));
        Build("hhh\n123\n456");
        Watch();
        ProjectileTarget[] shots =
            [Shot<ProjectileTarget>(0, 2), Shot<ProjectileTarget>(1, 2), Shot<ProjectileTarget>(2, 2)];
        Assert.Equal(3, shots.Select(shot => shot.target).Distinct().Count());
        // 0.1 seconds of delay are 6 frames, and the flight takes at most 12 more, two cells of 6
        // frames each.
        Assert.All(shots, shot => Assert.InRange(shot.frame, 6, 6 + 12));
        Rest();
        Assert.Equal(0, Projectile.Count);

        Field.Instance!.Destroy();
        Build(string.Join('\n', Enumerable.Repeat("1234", 5)));
        List<int> asked = [];
        // Takes over the choice of a target: it empties the list of free cells and picks 19, which
        // is (3, 4) on a board 4 wide. The second shot finds the list empty and doesn't ask, so
        // asked holds one entry in the end.
        Blackboard.tileDestroyChoose = (flag, cells) =>
        {
            asked.Add((int)flag);
            cells.Clear();
            return 19;
        };
        Fire(ProjectileType.Target,
            new() { ["delay"] = 6, ["speed"] = 40960, ["position"] = Vector2Int.Zero, ["spawnTile"] = "?" });
        Fire(ProjectileType.Target, new() { ["speed"] = 40960 }); // no cell is left
        Assert.Equal(["Match3: a projectile brings the tile \"?\", which there isn't. It brings none."], TakeLog());
        Step(1);
        Assert.Equal(1, Projectile.Count);
        // From (0, 0) to (3, 4) the length is 5 cells. Each Fire has stepped one frame and one
        // more went by above, so this makes 36, and the hit comes with the 37th.
        Step(33); // 5 cells of 6 frames, and 6 before
        Assert.False(Top(3, 4).ReleaseTrigger);
        Step(1);
        Assert.True(Top(3, 4).ReleaseTrigger);
        Assert.Equal([1], asked);
    }

    [Fact]
    public void A_homing_shot_out_of_the_cover_spreads_it_to_its_target()
    {
        Use(Booster("h", "1,0:0,2:0.1,10"),
            new Tile { Key = "~", Layer = 1, flag = Flag.증식 | Flag.고정 | Flag.조작불가 });
        DictionaryObject level = BoardText.Level("h12");
        level.Cell(0, 0).List("tiles", true).Add("~");
        Build(level);
        // The cell picked tells which question was asked: 2 if the flag holds Breeding, 1 if not.
        // The cover found on cell 2 thus shows that a shot from a covered cell looks for a place
        // to spread to.
        Blackboard.tileDestroyChoose = (flag, _) => flag.HasFlag(Blackboard.ChooseFlag.Breeding) ? 2 : 1;
        Shot<ProjectileTarget>(0, 0);
        Step(60);
        Rest();
        Assert.Equal([true, false, true], Enumerable.Range(0, 3).Select(x => Breeding.OnActive(new Vector2Int(x, 0))));
    }

    [Theory]
    [InlineData(3, 1)]
    [InlineData(-3, 1)]
    [InlineData(0, 4)]
    [InlineData(.5f, 0)] // nearer than the loop is wide
    [InlineData(0, 0)]
    public void A_looping_shot_curves_away_and_arrives(float x, float y)
    {
        Vector2 start = new(5, 5), target = start + new Vector2(x, y);
        var path = new ProjectileTargetCycle.Path(start, Vector2.UnitY, 1, target);
        // The path begins at the start in the given direction, swings first to the side away from
        // the target, or to the left if the target is straight above, and ends on the target. Get
        // takes the share of the way covered, from 0 to 1.
        Assert.Equal((start, Vector2.UnitY), path.Get(0));
        Assert.InRange(Vector2.Distance(target, path.Get(1).Position), 0, 1e-4f);
        Assert.True((path.Get(.05f).Position.X - start.X) * (x >= 0 ? 1 : -1) < 0);
        // Even steps, and no jump where the loop is left.
        for (int i = 0; i < 100; i++)
            Assert.InRange(
                Vector2.Distance(path.Get(i / 100f).Position, path.Get((i + 1) / 100f).Position),
                path.distance * .0099f, path.distance * .0101f);
    }

    // The goal, whether the shot spreads the cover, the cell taken, and the one that leaves the list.
    [Theory]
    [InlineData("5", false, 1, 1)] // on top before one that is covered
    [InlineData("B", false, 8, 8)]
    [InlineData("K", false, 0, 4)] // what a collectable one stands on
    [InlineData("~", true, 6, 6)] // where there is no cover yet
    [InlineData("~", false, -1, -1)]
    [InlineData("Z", false, 10, 10)]
    [InlineData("6", false, -1, -1)]
    public void Shots_can_be_led_by_goals(string goal, bool breeding, int target, int gone)
    {
        UseAll();
        DictionaryObject level = BoardText.Level("B1Z2\nK341\n2534");
        // Cells are counted from the lower left, 4 to a row, so K lies in 4 and B in 8. The
        // changes put a cover on cell 0 and a 5 under an S in cell 2.
        level.Cell(0, 0).List("tiles", true).Insert(0, "~");
        level.Cell(2, 0)["tiles"] = new ListObject(["5", "S"]);
        level.Cell(0, 2)["tiles"] = new ListObject(["B", new ListObject([1])]);
        Build(level);
        // The third column comes first, so the list starts 2, 6, 10, 0, 1. The 5 in cell 2 is met
        // before the one in cell 1, and yet the open one has to win.
        List<int> cells = [.. Enumerable.Range(0, 12).OrderBy(index => index % 4 == 2 ? 0 : 1)];
        List<int> before = [.. cells];
        var flag = breeding ? Blackboard.ChooseFlag.Breeding : Blackboard.ChooseFlag.None;
        // The cell returned and the cell removed can differ: K lies in 4, but the shot goes to 0
        // beneath it, while 4 leaves the list. With -1 the list stays whole.
        Assert.Equal(target, ProjectileTarget.TileChoose(flag, [Tile(goal)], cells));
        Assert.Equal(gone < 0 ? [] : [gone], before.Except(cells));
    }

    [Fact]
    public void Whatever_flies_keeps_the_board_from_its_peace()
    {
        UseAll();
        Build("12");
        List<string> heard = [];
        Blackboard.onActiveObjects += () => heard.Add("active");
        Blackboard.onFreezeObjects += () => heard.Add("at peace");
        int old = NetworkID.NewID(Vector2Int.Zero), id = NetworkID.NewID(Vector2Int.Zero);
        // No projectile is initialized for old, so its callback has to stay silent. The one for id
        // waits until Initialize; a callback added after that is called at once.
        Projectile.OnInitialized(old, _ => heard.Add("too old"));
        Projectile.OnInitialized(id, _ => heard.Add("awaited"));
        Projectile shot = ProjectilePool.Pool[ProjectileType.Choose].New();
        shot.Initialize(new() { ["id"] = id, ["targetIndex"] = 1, ["spawnTile"] = "x" }, Projectile.InitFlag.None);
        Projectile.OnInitialized(id, _ => heard.Add("at once"));
        // The extra count alone keeps the board from its peace once all has settled: "at peace" is
        // heard only after it is taken back.
        Projectile.ExtraCount(true);
        shot.Fire();
        Assert.Equal((1, true), (Projectile.Count, Top(1, 0).ReleaseTrigger));
        Rest();
        Assert.Empty(Field.Instance!.Objects); // the booster it brought has gone off
        Projectile.ExtraCount(false);
        Assert.Equal("active, awaited, at once, at peace", string.Join(", ", heard));
    }

    private static void UseAll()
    {
        Manager.Reset();
        AllTiles.Make().Initialize();
    }

    // What sets the bomb off, the colour it takes, and how many cells have it.
    [Theory]
    [InlineData("swap", "2", 1)]
    [InlineData("tap", "1", 3)] // of the most frequent ones the lowest
    public void A_sweep_takes_all_of_one_colour(string how, string color, int cells)
    {
        UseAll();
        // 1 and 3 occur three times each, so a tap takes 1. A swap takes the colour of its
        // partner, here the single 2.
        Build("@2\n11\n33\n31");
        if (how == "tap") Top(0, 3).Fsm.Transition(Fsm.State.Destroy);
        else Swap(new(0, 3), new(1, 3));
        // 18 frames until the first pick, 7 for each, and 49 after the end.
        Step(18 + 7 * cells + 49 - 1);
        // For the tap this is frame 18 + 21 + 48 = 87, with the sweep still there; two frames
        // later it has to be gone.
        Assert.Equal(1, Projectile.Count);
        Step(2);
        Assert.Equal(0, Projectile.Count);
        Rest();
        Assert.DoesNotContain(Field.Instance!.Objects, obj => obj.TileKey == color || obj.TileKey == "@");
        // Eight tiles less the bomb and those of its colour: nothing else may have gone.
        Assert.Equal(8 - 1 - cells, Field.Instance.Objects.Count);
        Assert.Null(RestCheck.Find());
    }

    [Fact]
    public void Sweeps_share_the_colours_out_and_wait_for_what_falls()
    {
        UseAll();
        Build("@@4\n112\n233\n1C3");
        Top(0, 3).Fsm.Transition(Fsm.State.Destroy);
        Top(1, 3).Fsm.Transition(Fsm.State.Destroy);
        // One frame before the first pick the 1 at the bottom is released and column 0 starts to
        // fall. Six frames later no coloured object is locked yet, so the sweeps hold their picks
        // back during the fall.
        Step(17);
        Top(0, 0).Release();
        Step(6);
        Assert.DoesNotContain(Field.Instance!.Objects, obj => obj.TileColor > 0 && obj.Fsm.lockState);
        Rest();
        // One sweep takes the 1s and the other the 3s, the two colours that began with three each.
        // Ordinal order puts the C before the digits.
        Assert.Equal("C 4 2 2",
            string.Join(' ',
                Field.Instance.Objects.Select(obj => obj.TileKey).OrderDescending(StringComparer.Ordinal)));
        Assert.Null(RestCheck.Find());
    }

    [Fact]
    public void A_sweep_with_another_booster_makes_more_of_them()
    {
        UseAll();
        Blackboard.onCombine += () => Blackboard.SpawnCombineBooster("@-", Blackboard.CombineTo!.TilePosition);
        Build("@-1\nX1X\n1X5\nX3X");
        int made = 0;
        // This is added after Build, so the "-" in the picture isn't counted. The three boosters
        // made match the three 1s on the board, which are gone at the end.
        Brix.Match3.Object.onObjectInitialized += obj => made += obj.TileKey is "-" or "|" ? 1 : 0;
        Swap(new(0, 3), new(1, 3));
        Rest();
        Assert.Equal((3, 0), (made, Field.Instance!.Objects.Count(obj => obj.TileKey == "1")));
        Assert.Null(RestCheck.Find());
    }

    [Fact]
    public void The_end_bonus_turns_moves_into_boosters()
    {
        UseAll();
        Build("12*\nXXX\n111\nXXX\n4.1");
        Cell(1, 0).PushObject(Field.Instance!.SpawnTile(Tile("1"), null, Cell(1, 0).FieldPosition));
        // Keeps the added 1 in the middle of a swap, so the board can't settle and the bonus has
        // to wait.
        Top(1, 0).Fsm.Transition(Fsm.State.Swap);
        int made = 0;
        Brix.Match3.Object.onObjectInitialized += obj => made += obj.TileKey is "-" or "|" ? 1 : 0;
        Fire(ProjectileType.EndBonus,
            new()
            {
                ["moveCount"] = 3,
                ["boosters"] = new ListObject(["-", "|"]),
                ["selectColor"] = 1,
                ["endFrame"] = 5,
            });
        Step(50);
        // In 50 frames no booster has been made, though IsRecord is already true. Ending the swap
        // by hand lets the bonus go on.
        Assert.Equal((0, 0, true), (Projectile.Count, made, Brix.Match3.Record.IsRecord));
        ((Fsm.ISwap)Top(1, 0).Fsm.current!).Transition(Fsm.State.Stay);
        Rest();
        Step(10);
        Assert.False(Brix.Match3.Record.IsRecord);
        // One booster for each of the 3 moves, although the list names two kinds.
        Assert.Equal(3, made);
        Step(120);
        Rest();
        Assert.DoesNotContain(Field.Instance.Objects, obj => obj.Tile.IsFlag(Flag.부스터));
        Assert.Equal(0, Projectile.Count);
    }
}
