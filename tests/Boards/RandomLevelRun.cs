/*
 * Makes a level from a seed, swaps neighbouring cells on it and steps the board's timer by hand,
 * without a Player. After each swap Play either waits for rest, where RestCheck must find nothing,
 * or runs a few frames so that the next swap can meet a board still moving. A fault during play
 * comes out wrapped with the seed, both pictures and the level, and the board is destroyed either
 * way.
 */
using Brix;
using Brix.Match3;
using MapDesign;
using Blackboard = Brix.Match3.Blackboard;
using Projectile = Brix.Match3.Projectile;

namespace Boards;

/// <summary>Plays a few moves on a random level and looks at every rest whether all is in order.</summary>
public static class RandomLevelRun
{
    /// <summary>
    /// Signs are drawn by their share of the string: X takes two of the ten places, so it comes
    /// twice as often as U.
    /// </summary>
    public const string Simple = " .XXDDUCS_";
    public const string All = " .XDBQPNMFHZUKRYEObICSVT_~-|*o@";

    private const int Moves = 5, LongestUnrest = 3600;

    public static void Play(int seed, string odds)
    {
        var random = new SeededRandom(seed);
        FixedRandom.Seed(seed);
        DictionaryObject level = RandomLevels.Make(random, odds);
        Field board = Manager.Instance!.CreateField(level);
        // Drawn before Fill, so that a fault shows the board as the level made it beside the board
        // as it broke.
        string start = BoardText.Draw();
        try
        {
            Fill(board);
            Rest();
            for (int move = 0; move < Moves; move++)
            {
                // Only a is sure to lie on the board; from an edge cell, b can lie outside.
                Vector2Int a = new(random.Next(0, Field.Width), random.Next(0, Field.Height));
                Vector2Int b = a + ((Direction)random.Next(0, 4)).ToVector2Int();
                Field.SwapResult swap = board.SwapBegin(a, b, forceMove: random.Next(0, 3) == 0);
                Step(swap.swapFrame);
                board.SwapEnd(swap);
                if (random.Next(0, 2) == 0) Step(random.Next(0, 20));
                else Rest();
            }
            Rest();
        }
        catch (Exception fault)
        {
            throw new InvalidOperationException(
                $"Seed {seed}: {fault.Message}\n{start}\n\n{BoardText.Draw()}\n{Json.Serialize(level)}", fault);
        }
        finally
        {
            board.Destroy();
        }
    }

    /// <summary>Lets everything fall that can, as the game mode does with a new board.</summary>
    public static void Fill(Field board)
    {
        foreach (int index in board.CellIndexs)
        {
            Cell cell = Field.Cells[index]!;
            if (cell.TopObject is null && !cell.TryDrop()) cell.TryFeed();
        }
    }

    private static void Step(int frames)
    {
        for (int i = 0; i < frames; i++) Brix.Match3.Timer.Current!.Update();
    }

    private static void Rest()
    {
        Step(2);
        // The limit counts from after the two frames above, which run even when the counters
        // already read as rest.
        for (int i = 0; !Blackboard.IsAllStayTiles || Projectile.Count > 0; i++)
        {
            if (i == LongestUnrest) throw new InvalidOperationException($"no rest after {i} frames");
            Step(1);
        }
        if (RestCheck.Find() is { } fault) throw new InvalidOperationException(fault);
    }
}
