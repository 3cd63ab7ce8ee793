/*
 * Tries tile flags and properties by hitting, matching or releasing tiles on small boards and
 * comparing what is left. A test first puts its own toy tiles in place through Use and only then
 * builds a board, because the keys in the picture are looked up in the asset that stands. The last
 * line of a picture is row 0, and the index of a cell is its row times the board's width plus its
 * column. Times in the properties are seconds, played at 60 frames each, so that 0.1 is 6 frames.
 */
using Brix;
using Brix.Match3;
using Boards;
using Event = Brix.Match3.Object.Event;
using Flag = Brix.Match3.Tile.Flag;
using Name = Brix.Match3.Tile.Property.Name;

namespace Match3.Tests;

/// <summary>
/// Blockers and everything else that tile properties bring, each on the smallest board that shows it.
/// </summary>
public class BlockerTests : BoardTest
{
    /// <summary>
    /// Drops the asset that the base constructor has set up and installs one with these tiles. It
    /// has to run before Build, which needs the new keys.
    /// </summary>
    private static void Use(params Tile[] tiles)
    {
        Manager.Reset();
        ToyTiles.Make(tiles).Initialize();
    }

    private static Tile Make(string key, Flag flag, params Tile.Property[] properties) =>
        new() { Key = key, flag = flag, properties = properties };

    /// <summary>
    /// Appends each placement to the tile list of its cell, right behind the key it belongs to. For
    /// a tile with hits the placement starts with their number, so [2] stands two hits; for a group
    /// it starts with the index of the cell that all its parts name.
    /// </summary>
    private static DictionaryObject Level(string picture, params (int X, int Y, ListObject Placement)[] placements)
    {
        DictionaryObject level = BoardText.Level(picture);
        foreach ((int x, int y, ListObject placement) in placements)
            level.Cell(x, y).List("tiles", true).Add(placement);
        return level;
    }

    /// <summary>
    /// Forces the top object into its Destroy state without any match. A tile with several hits
    /// loses one and goes with the last.
    /// </summary>
    private static void Hit(int x, int y) => Top(x, y).Fsm.Transition(Fsm.State.Destroy);

    [Fact]
    public void A_solid_blocker_takes_one_hit_from_each_match_beside_it()
    {
        Use(Make("B", Flag.고정 | Flag.조작불가 | Flag.내구도, new Tile.Property(Name.Solid, "1")));
        Build(Level("BB\n11\n21\n12\n33", (0, 4, [2]), (1, 4, [3])));
        // three in the right column's neighbour: a square of four ones touches both blockers
        Swap(new(0, 2), new(0, 1));
        Step(30);
        Assert.Equal("BB", BoardText.Draw()[..2]);
        // The blockers began with 2 and 3 hits, so the match has cost each of them exactly one.
        Assert.Equal((1, 2), (Hits(0, 4), Hits(1, 4)));

        static int Hits(int x, int y) => ((Fsm.IStateDamage)Top(x, y).Fsm.states[3]!).hp;
    }

    [Fact]
    public void A_blocker_of_colours_loses_the_one_that_hits_it()
    {
        Use(Make("B", Flag.고정 | Flag.조작불가 | Flag.내구도, new Tile.Property(Name.Solid, "63"),
            new Tile.Property(Name.ColorGroup, "1,2,3")));
        Build(Level("B222", (0, 0, [3, 7])));
        var lost = new List<object?>();
        Top(0, 0).AddEvent(e => { if (e == Event.Damage) lost.Add(Blackboard.eventValue); });
        Field.Instance!.Match(Cell(1, 0).Combination(), -1);
        Hit(0, 0);
        Hit(0, 0);
        // The event carries the place of the lost colour in the group "1,2,3", counted from 0. The
        // match of 2s takes place 1; the two hits without a colour then take the first that is
        // left, 0 and after it 2. With the third loss the blocker goes.
        Assert.Equal([1, 0, 2], lost);
        Assert.True(Top(0, 0).ReleaseTrigger);
    }

    [Fact]
    public void A_blast_destroys_what_lies_around()
    {
        Use(Make("B", Flag.부스터, new(Name.Explosion, "0.1,1,0,0,1"), new(Name.DestroyTime, "0.5")),
            Make("b", Flag.None, new Tile.Property(Name.Explosion, "0,0,0")));
        Build("123\n4B5\n1X3");
        Hit(1, 1);
        // The blast waits 0.1 seconds. After six frames only the booster itself is released, and
        // the seventh takes the four tiles at its sides, while the corners stay.
        Step(6);
        Assert.DoesNotContain(Field.Instance!.Objects, obj => obj.ReleaseTrigger && obj.TileKey != "B");
        Step(1);
        Assert.Equal("2 4 5 B X",
            string.Join(' ',
                Field.Instance.Objects.Where(obj => obj.ReleaseTrigger)
                    .Select(obj => obj.TileKey).Order(StringComparer.Ordinal)));
        // 6 + 1 + 23 makes 30 frames, the half second of DestroyTime, through which the booster
        // keeps its cell occupied.
        Step(23);
        Assert.NotNull(Cell(1, 1).TopObject); // it stays for its own time
        Rest();
        Assert.Equal("...\n1.3\n1.3", BoardText.Draw());
    }

    /// <summary>
    /// A delay in seconds and a colon may stand before the key of the tile that follows. E has no
    /// DestroyTime, so it outlives a delay of 0.1 but not one of 0.5.
    /// </summary>
    [Theory]
    [InlineData("2", 0)]
    [InlineData("0.5:2", 12)] // later than it goes: nothing comes of it
    [InlineData("0.1:2", 6)]
    public void Some_tiles_leave_another_behind(string transform, int frames)
    {
        Use(Make("E", Flag.None, new Tile.Property(Name.Transform, transform)));
        Build("E");
        Hit(0, 0);
        Step(frames);
        Rest();
        Assert.Equal(transform == "0.5:2" ? "." : "2", BoardText.Draw());
    }

    [Fact]
    public void A_stamp_goes_with_what_lies_in_its_cell()
    {
        Use(new Tile { Key = "T", Layer = 3, flag = Flag.스탬프 | Flag.고정 | Flag.조작불가 });
        Build("T1");
        Cell(0, 0).PushObject(Field.Instance!.SpawnTile(Tile("1"), null, Cell(0, 0).FieldPosition));
        // Taken before the release, since the upper object leaves the stack at once and Prev is
        // the way to the stamp.
        Brix.Match3.Object stamp = Top(0, 0).Prev!;
        Top(0, 0).Release();
        Assert.True(stamp.ReleaseTrigger);
    }

    [Fact]
    public void A_group_falls_as_a_whole_or_not_at_all()
    {
        Use(Make("G", Flag.조작불가 | Flag.내구도, new Tile.Property(Name.Size, "2,2")));
        // Each part names 6, the group's lower left cell (row 2 times width 3 plus column 0), and
        // the 2 hits that the group has as a whole.
        Build(Level("1 3\nGG \nGG \n12 \n21 ", (0, 2, [10 - 4, 2]), (1, 2, [6, 2]), (0, 3, [6, 2]), (1, 3, [6, 2])));
        Assert.Equal("1 3\nGG \nGG \n12 \n21 ", BoardText.Draw());
        // The 2 under the right half still carries the group, so nothing moves.
        Top(0, 1).Release();
        Rest();
        Assert.Equal("1 3\nGG \nGG \n.2 \n21 ", BoardText.Draw());
        // Now both cells below are free. The group sinks one row, and the 1 above the left half
        // follows it.
        Top(1, 1).Release();
        Rest();
        Assert.Equal(". 3\n1. \nGG \nGG \n21 ", BoardText.Draw());

        // While these indexes are set, hits on two parts count as one blast and cost the group one
        // of its two hits. They are cleared again so that the later hit counts by itself and
        // removes the group.
        Blackboard.ExplosionIndexs = [2, 3, 5, 6];
        Hit(0, 1);
        Hit(1, 2);
        Blackboard.ExplosionIndexs = null;
        Rest();
        Assert.Equal('G', BoardText.Draw()[8]);
        Hit(1, 1);
        Rest();
        Assert.Equal(". 3\n.. \n.. \n1. \n21 ", BoardText.Draw());
    }

    [Fact]
    public void A_group_takes_along_what_it_covers()
    {
        Use(new Tile { Key = "G", Layer = 7, flag = Flag.조작불가, properties = [new(Name.Size, "1,2")] });
        DictionaryObject level = BoardText.Level("G  \nG  \n.11\n.23");
        // Replaces the list instead of adding to it, because the covered tile has to come before
        // the G that lies over it.
        level.Cell(0, 2)["tiles"] = new ListObject(["4", "G", new ListObject([6])]);
        level.Cell(0, 3)["tiles"] = new ListObject(["1", "G", new ListObject([6])]);
        Build(level);
        var matches = new List<string>();
        Blackboard.onMatchTiles += cells => matches.Add(string.Join(' ', cells.Order()));
        Settle();
        // The group falls two rows with the 4 and the 1 beneath it. The 1 arrives in row 1, next
        // to the two ones there, which makes cells 3, 4 and 5 a match.
        Assert.Equal(["3 4 5"], matches);
        // In cell 3 the match strikes the cover, not the 1. The whole group goes, and both tiles
        // it covered stay.
        Assert.Equal(".  \n.  \n1..\n423", BoardText.Draw());
        Assert.Null(RestCheck.Find());
    }

    [Fact]
    public void A_board_may_go_while_a_group_falls()
    {
        Use(Make("G", Flag.조작불가, new Tile.Property(Name.Size, "2,1")));
        Field board = Build(Level("GG\n..\n..", (0, 2, [4]), (1, 2, [4])));
        Cell(0, 2).TryFall(true);
        Step(3);
        Assert.Equal(3, Brix.Match3.Object.FallingObject);
        // The count of falling objects is static. Unless it returned to zero with the board, the
        // next board would start with objects that fall forever.
        board.Destroy();
        Assert.Equal(0, Brix.Match3.Object.FallingObject);
    }

    [Fact]
    public void A_drill_hits_what_has_survived_a_match()
    {
        Use(new Tile { Key = "c", Layer = 7, flag = Flag.조작불가 | Flag.내구도 },
            new Tile { Key = ">", flag = Flag.부스터, properties = [new(Name.Projectile, "1,0:0,0:10,0")] });
        DictionaryObject level = BoardText.Level(">c11");
        // The cover has two hits, and the 1 beneath it still lends the cell its colour, so the
        // cell joins the match of ones.
        level.Cell(1, 0)["tiles"] = new ListObject(["1", "c", new ListObject([2])]);
        Build(level);
        Field.Instance!.Match(Cell(2, 0).Combination(), -1);
        Rest();
        Assert.Equal(">c..", BoardText.Draw());
        // The match spent the first hit. The drill's projectile spends the second and takes only
        // the cover, so the 1 beneath appears.
        Hit(0, 0);
        Rest();
        Assert.Equal(".1..", BoardText.Draw());
    }

    [Fact]
    public void Counters_count_in_order()
    {
        Use(Make("N", Flag.고정 | Flag.조작불가 | Flag.내구도, new Tile.Property(Name.Counter, "1")));
        // The first number is how many tiles are still to be counted, the second the place in the
        // order. The upper counter (2) comes before the lower one (5), so the lower does not go
        // with the first release, though it needs just one.
        Build(Level("N1121\nN1211", (0, 0, [1, 5]), (0, 1, [2, 2])));
        Top(1, 0).Release();
        Assert.False(Top(0, 1).ReleaseTrigger);
        Hit(0, 1);
        Assert.False(Top(0, 1).ReleaseTrigger); // only its colour counts
        Top(2, 1).Release();
        Assert.True(Top(0, 1).ReleaseTrigger);
        Assert.False(Top(0, 0).ReleaseTrigger);
        Step(20);
        Top(3, 0).Release();
        Assert.True(Top(0, 0).ReleaseTrigger);
    }

    /// <summary>
    /// Ice comes after a swap that matches and after a tap. It fails to come when the swap is
    /// forced, or when the maker is hit in the same move; the maker itself stays in all cases.
    /// </summary>
    [Theory]
    [InlineData("swap", false, true)]
    [InlineData("tap", false, true)]
    [InlineData("forced swap", false, false)]
    [InlineData("swap", true, false)]
    public void An_ice_maker_works_after_each_move(string move, bool hit, bool ice)
    {
        Use(Make("M", Flag.고정 | Flag.조작불가, new Tile.Property(Name.Production, "12:I:1,0.5")),
            new Tile { Key = "I", Layer = 6, flag = Flag.조작불가 | Flag.고정 });
        // Swapping the 2 and the 1 in the last column completes 111 in the upper row. The gap
        // keeps that match away from the maker and the 2 beside it.
        Build("M2 112\n   331");
        if (move == "tap") Blackboard.DoubleTab();
        else Swap(new(5, 0), new(5, 1), forceMove: move == "forced swap");
        if (hit) Hit(0, 1);
        Step(60);
        Rest();
        Assert.Equal(ice, BoardText.Draw().Contains('I'));
        Assert.NotNull(Top(0, 1));
    }

    [Fact]
    public void A_far_producer_throws_its_product_onto_another_tile()
    {
        Use(Make("F", Flag.고정 | Flag.조작불가 | Flag.내구도, new Tile.Property(Name.Production, "12:2:2,0.1,4,0.2,0.5")),
            Make("H", Flag.조작불가 | Flag.내구도));
        Build(Level("F1", (0, 0, [9])));
        Tile.Production flight = default;
        // The value is read inside the handler, as Blackboard.eventValue is one static place for
        // the values of events.
        Top(0, 0).AddEvent(e => { if (e == Event.ProductionFar) flight = (Tile.Production)Blackboard.eventValue!; });
        Hit(0, 0);
        Assert.Equal((6, 15, "2"), (flight.delay, flight.frame, flight.obj.TileKey));
        // A delay of 6 and a flight of 15 frames make 21, so after 20 the product is still on its
        // way and the board may not count as resting.
        Step(20);
        Assert.False(Blackboard.IsAllStayTiles);
        Rest();
        Assert.Equal("F2", BoardText.Draw());
        Assert.Null(RestCheck.Find());

        Field.Instance!.Destroy();
        Build(Level("F", (0, 0, [9])));
        // With no other cell to land in, the product takes the producer's own place, although that
        // had hits left.
        Hit(0, 0); // nowhere to go but home
        Rest();
        Assert.Equal("2", BoardText.Draw());
        Assert.Null(RestCheck.Find());
    }

    [Fact]
    public void Matches_carry_the_cover_on()
    {
        Use(new Tile { Key = "~", Layer = 1, flag = Flag.증식 | Flag.고정 | Flag.조작불가 });
        DictionaryObject level = BoardText.Level("1112\n-323");
        level.Cell(0, 1).List("tiles", true).Add("~");
        level.Cell(0, 0).List("tiles", true).Add("~");
        Build(level);
        Field.Instance!.Match(Cell(1, 1).Combination(), -1);
        // One covered cell in a match is enough to cover all its cells. The 2 in the last column
        // took no part and stays free.
        Assert.Equal([true, true, true, false],
            Enumerable.Range(0, 4).Select(x => Breeding.OnActive(new Vector2Int(x, 1))));
        // The level gives 6, which fits its eight cells less the two that start out covered.
        Assert.Equal(3, Extentions.CaclGoalCount(level.List("field", true), "~") - 3);
        Rest();
        Swap(new(0, 0), new(1, 0), forceMove: true);
        Assert.True(Top(1, 0).Breeding);
        Field.Instance.Destroy();
        Assert.False(Breeding.Exists);
    }
}
