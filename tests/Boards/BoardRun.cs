using Brix;
using Brix.Match3;

namespace Boards;

/// <summary>One board with a player on it, frame by frame from one seed: the same each time, to the last bit.</summary>
public sealed class BoardRun : IDisposable
{
    private const int LongestUnrest = 3600;

    private readonly BoardState state;
    private readonly Tally? tally;
    private bool wasAtPeace = true;

    private BoardRun(Player player, Tally? tally, BoardState state)
    {
        Player = player;
        this.tally = tally;
        this.state = state;
        tally?.Follow();
    }

    public Player Player { get; }

    /// <summary>Of all frames so far.</summary>
    public ulong Hash { get; private set; }

    /// <summary>
    /// The game's own board; every other seed starts without a possible move, and every third lets boosters lie.
    /// </summary>
    public static BoardRun Own(int seed, Tally? tally = null)
    {
        FixedRandom.Seed(seed);
        DictionaryObject level = seed % 2 == 0 ? OwnBoard.Level() : OwnBoard.StuckLevel(new(seed));
        return Start(() => new(level, OwnBoard.DropTiles, seed, setOffBoosters: seed % 3 > 0) { Skill = 50 }, tally);
    }

    /// <summary>One of the <see cref="TestLevel"/>s.</summary>
    public static BoardRun Test(int seed, Tally? tally = null)
    {
        TestLevel level = TestLevel.All[seed % TestLevel.All.Length];
        FixedRandom.Seed(seed);
        return Start(() => new(level.Make(new(seed)), level.DropTiles, seed, setOffBoosters: false)
        {
            Skill = 50,
            Eagerness = 10,
        }, tally);
    }

    /// <summary>A level out of nowhere.</summary>
    public static BoardRun Random(int seed, Tally? tally = null)
    {
        FixedRandom.Seed(seed);
        return Start(() => new(
            RandomLevels.Make(new(seed), RandomLevelRun.All), TestLevel.All[^2].DropTiles,
            seed, setOffBoosters: false)
        { Skill = 50, Eagerness = 10 }, tally);
    }

    // The state counts from before the board, so it comes first.
    private static BoardRun Start(Func<Player> player, Tally? tally)
    {
        var state = new BoardState();
        return new(player(), tally, state);
    }

    /// <summary>
    /// Plays so many frames and then waits until the board is at peace. Whenever it is, all must be in order.
    /// </summary>
    public BoardRun Play(int frames)
    {
        for (int i = 0; i < frames; i++) Frame();
        Player.Eagerness = 0;
        for (int i = 0; !Blackboard.IsFreeze; i++)
        {
            Frame();
            if (i == LongestUnrest) throw Fault($"no peace after {i} frames");
        }
        return this;
    }

    private void Frame()
    {
        Player.Frame();
        Hash = state.Hash(Hash);
        tally?.Look();
        if (Blackboard.IsFreeze && !wasAtPeace && RestCheck.Find() is { } fault) throw Fault(fault);
        wasAtPeace = Blackboard.IsFreeze;
    }

    private static InvalidOperationException Fault(string text) =>
        new($"frame {Brix.Match3.Timer.Current!.Frame}: {text}\n{BoardText.Draw()}");

    public void Dispose() => Player.Dispose();
}
