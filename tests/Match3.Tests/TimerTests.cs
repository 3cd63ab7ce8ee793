/*
 * Pins down the frame clock of the board, and the cell ids and random streams that go with it.
 * Most tests make a clock, register callbacks that write to one shared list, call Update by hand
 * and compare the list. The first Update runs frame 0, so a callback due in n frames runs in
 * Update n + 1.
 */
using Brix;
using Brix.Match3;
using Timer = Brix.Match3.Timer;

namespace Match3.Tests;

public class TimerTests : BoardTest
{
    private readonly List<string> ran = [];

    [Fact]
    public void A_frame_runs_in_one_order()
    {
        Timer clock = Timer.NewTimer();
        clock.onUpdateProjectile += () => ran.Add("projectile");
        clock.onUpdateTile += () => ran.Add("tile");
        clock.Invoke(() => ran.Add("due"), 1);
        // At 60 frames a second .016 seconds are .96 frames, rounded down to 0, so this runs in
        // the first update. The whole number 1 above counts frames, not seconds.
        clock.Invoke(() => ran.Add("at once"), .016f);
        clock.onUpdateAction += frame =>
        {
            ran.Add($"action {frame}");
            // A handler added while the actions run still gets its turn in the same frame. Neither
            // appears in the second update, so an action handler is used up by running, unlike
            // those for tiles and projectiles.
            clock.onUpdateAction += again => ran.Add($"action {again} again");
            clock.Invoke(() => ran.Add("later"), 1);
        };
        clock.Update();
        Assert.Equal("at once, action 0, action 0 again, tile, projectile", string.Join(", ", ran));
        ran.Clear();
        clock.Update();
        Assert.Equal("due, later, tile, projectile", string.Join(", ", ran));
        Assert.Equal(2, clock.Frame);
    }

    [Theory]
    [InlineData(.5f, 30)]
    [InlineData(.1f, 6)]
    public void Seconds_become_frames(float seconds, int frames)
    {
        Timer clock = Timer.NewTimer();
        clock.Invoke(() => ran.Add($"frame {clock.Frame}"), seconds);
        // One update more than the delay, because the first one is frame 0: 31 updates reach frame
        // 30.
        for (int i = 0; i <= frames; i++) clock.Update();
        Assert.Equal([$"frame {frames}"], ran);
    }

    [Fact]
    public void A_callback_that_fails_does_not_come_again()
    {
        Timer clock = Timer.NewTimer();
        clock.Invoke(() => throw new InvalidOperationException("broken"), 1);
        clock.Invoke(() => ran.Add("next"), 1);
        clock.Update();
        Assert.Throws<InvalidOperationException>(() => clock.Update());
        // Were the broken callback still queued, this update would throw again; instead the one
        // behind it gets its turn.
        clock.Update();
        Assert.Equal(["next"], ran);
    }

    [Fact]
    public void What_stops_during_a_frame_does_not_run_in_it()
    {
        Timer clock = Timer.NewTimer();
        void Second() => ran.Add("second");
        void First()
        {
            ran.Add("first");
            // Adding the handler again doesn't bring it back into the running frame. First does
            // the same in the next frame, so Second never runs here.
            clock.onUpdateTile -= Second;
            clock.onUpdateTile += Second;
        }
        clock.onUpdateTile += First;
        clock.onUpdateTile += Second;
        clock.Update();
        Assert.Equal(["first"], ran);
        clock.Update();
        Assert.Equal(["first", "first"], ran);
    }

    [Fact]
    public void A_new_clock_ends_the_old_one()
    {
        Timer old = Timer.NewTimer();
        old.Invoke(() => ran.Add("old"), 1);
        old.Update();
        Timer clock = Timer.NewTimer();
        // The callback was due in this update, but the old clock has been replaced and must
        // neither run it nor move the new clock on.
        old.Update();
        Assert.Equal((0, clock, 0), (ran.Count, Timer.Current, clock.Frame));
        clock.Release();
        Assert.Null(Timer.Current);
    }

    [Fact]
    public void Ids_name_a_cell_and_count_up()
    {
        // The lowest byte is y + 1, the next x + 1, and the count stands above them: 0x30709 is
        // count 3 at x 6, y 8.
        Assert.Equal(0x0101, NetworkID.FromTilePosition(Vector2Int.Zero));
        Assert.Equal(new Vector2Int(6, 8), NetworkID.ToTilePosition(0x30709));
        Build("1");
        // Passing an id instead of a cell keeps the cell and raises the count, after which the
        // older id is no longer current.
        int first = NetworkID.NewID(new Vector2Int(6, 8)), second = NetworkID.NewID(first);
        Assert.Equal((0x10709, 0x20709), (first, second));
        Assert.Equal((false, true), (NetworkID.CurrentID(first), NetworkID.CurrentID(second)));
    }

    [Fact]
    public void The_board_has_two_streams_from_one_seed()
    {
        FixedRandom.Seed(5);
        // The private stream starts from the seed itself and the public one from the seed plus
        // 1000. Drawing from both in turn shows that neither uses up numbers of the other.
        var (own, other) = (new SeededRandom(5), new SeededRandom(1005));
        for (int i = 0; i < 5; i++)
            Assert.Equal((own.Next(0, 100), other.Next(0, 100)),
                (FixedRandom.Private(0, 100), FixedRandom.Public(0, 100)));
    }
}
