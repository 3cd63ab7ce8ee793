/*
 * Checks single timing figures against values worked out by hand. A table maps a name to a
 * function, and the theory lists the same names with the expected numbers, so an entry needs its
 * twin in the other place. Some functions read a setting, while others build a board, destroy a
 * tile and look at the shot or count the frames that follow. A second has 60 frames.
 */
using Brix.Match3;
using Boards;
using Name = Brix.Match3.Tile.Property.Name;

namespace Match3.Tests;

/// <summary>
/// Times and speeds of the board, worked out by hand: seconds and cells become frames and counts, always rounded down.
/// </summary>
public class WorkedNumberTests : BoardTest
{
    /// <summary>
    /// Holds functions rather than numbers because several reset the Manager and build a board,
    /// which must happen within the test that asks for them.
    /// </summary>
    private static readonly Dictionary<string, Func<int>> numbers = new()
    {
        ["fall, first speed"] = () => Blackboard.fallFrameFieldSpeed,
        ["fall, faster by"] = () => Blackboard.fallFrameFieldAceel,
        ["fall, at most"] = () => Blackboard.fallFrameFieldMax,
        ["destruction"] = () => Blackboard.destroyFrame,
        ["swap"] = () => Blackboard.swapFrame,
        ["swap and back"] = () => Blackboard.swapRollbackFrame,
        ["throw, before it"] = () => Thrower("0.2,1").frame,
        ["throw, speed"] = () => Thrower("0.2,1").fieldSpeed,
        ["throw over 3 cells"] = () => Thrower("0.2").FlightFrames(new(0, 3)),
        ["throw over 3 cells, half a second at most"] = () => Thrower("0.2,0.5").FlightFrames(new(0, 3)),
        ["throw to the next corner"] = () => Thrower("0.2").FlightFrames(new(1, 1)),
        ["throw to the next corner, half a second at least"] = () => Thrower("0.5").FlightFrames(new(1, 1)),
        ["homing shot over 3 by 4 cells"] = () => Shoot("0.1,10").frame,
        ["homing shot without speed"] = () => Shoot("0.1,0").frame,
        ["sweep of 3 cells"] = () => Sweep("1XX2\n@X1X\n2XX1"),
        ["sweep of no cell"] = () => Sweep("XXXX\n@XXX\nXXXX"),
    };

    /// <summary>
    /// A throw runs at 4 cells a second: 3 cells take .75 seconds or 45 frames, capped at 30 by the
    /// upper limit. A corner counts as one cell, 15 frames, raised to 30 by the lower limit. The
    /// homing shot adds 5 cells at 10 a second, 30 frames, to its first 6.
    /// </summary>
    [Theory]
    [InlineData("fall, first speed", 0)]
    [InlineData("fall, faster by", 669)]
    [InlineData("fall, at most", 546)]
    [InlineData("destruction", 18)]
    [InlineData("swap", 18)]
    [InlineData("swap and back", 36)]
    [InlineData("throw, before it", 30)]
    [InlineData("throw, speed", 16384)]
    [InlineData("throw over 3 cells", 45)]
    [InlineData("throw over 3 cells, half a second at most", 30)]
    [InlineData("throw to the next corner", 15)]
    [InlineData("throw to the next corner, half a second at least", 30)]
    [InlineData("homing shot over 3 by 4 cells", 36)]
    [InlineData("homing shot without speed", 6)]
    [InlineData("sweep of 3 cells", 18 + 3 * 7 + 1 + 49)]
    [InlineData("sweep of no cell", 18 + 1 + 49)]
    public void Are_as_worked_out(string what, int number) => Assert.Equal(number, numbers[what]());

    /// <summary>
    /// The .5 is the wait in seconds, 30 frames, and the 4 the speed in cells a second, stored as 4
    /// * 4096 = 16384. The range is the shortest flight time and, if given, the longest.
    /// </summary>
    private static Tile.PropertyProduction Thrower(string range) => new($"5:1,2:2,0.5,4,{range}");

    private static ProjectileTarget Shoot(string numbers)
    {
        Manager.Reset();
        ToyTiles.Make(new Tile { Key = "h", properties = [new(Name.Projectile, $"1,0:0,2:{numbers}")] }).Initialize();
        Build("1234\n2341\n3412\n4123\nh234");
        // Cell index 19 on a board 4 wide is column 3, row 4. Seen from the tile at 0,0 that is 3
        // across and 4 up, so the distance is 5.
        Blackboard.tileDestroyChoose = (_, _) => 4 * 4 + 3;
        ProjectileTarget? shot = null;
        Top(0, 0).AddEvent(e =>
        {
            // Taken inside the handler, while the event's value is on the blackboard. The
            // transition raises the event before it returns, so no step is needed.
            if (e == Brix.Match3.Object.Event.Projectile) shot = (ProjectileTarget)Blackboard.eventValue!;
        });
        Top(0, 0).Fsm.Transition(Fsm.State.Destroy);
        return shot!;
    }

    /// <summary>How many frames the board waits for a sweep of its most frequent colour.</summary>
    private static int Sweep(string picture)
    {
        Manager.Reset();
        AllTiles.Make().Initialize();
        Build(picture);
        Top(0, 1).Fsm.Transition(Fsm.State.Destroy);
        int frames = 0;
        // Counts steps until no projectile is left. In the first picture 1 occurs three times and
        // 2 twice, so three cells are swept at 7 frames each; with no colour on the board that
        // part drops out.
        for (; Projectile.Count > 0; frames++) Step();
        return frames;
    }
}
