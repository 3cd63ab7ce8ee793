using Brix;
using Brix.Match3;
using Engine;
using Boards;

namespace Match3.Tests;

/// <summary>
/// Base of the board's tests: a small engine asset whose tiles have keys of one sign, boards from
/// text, frames stepped by hand.
/// </summary>
public abstract class BoardTest : IDisposable
{
    private readonly List<LogEntry> log = [];

    protected BoardTest()
    {
        FrameworkState.Reset();
        Manager.Reset();
        Log.Written += entry => { if (entry.Level != LogLevel.Info) log.Add(entry); };
        ToyTiles.Make().Initialize();
    }

    public void Dispose()
    {
        Manager.Reset();
        FrameworkState.Reset();
        Assert.Empty(log);
        GC.SuppressFinalize(this);
    }

    protected string[] TakeLog()
    {
        string[] lines = [.. log.Select(entry => entry.Text)];
        log.Clear();
        return lines;
    }

    /// <summary>Builds a board that no new tiles enter, unless <see cref="Field.DropTile"/> is set.</summary>
    protected static Field Build(string picture, string? gravity = null) => Build(BoardText.Level(picture, gravity));

    protected static Field Build(DictionaryObject level)
    {
        Field board = Manager.Instance!.CreateField(level);
        board.DropTile = () => null;
        return board;
    }

    protected static Tile Tile(string key) => Blackboard.TileDictionary[key];

    protected static Cell Cell(int x, int y) => Field.GetSafeCell(new(x, y))!;

    protected static Brix.Match3.Object Top(int x, int y) => Cell(x, y).TopObject!;

    protected static void Step(int frames = 1)
    {
        for (int i = 0; i < frames; i++) Brix.Match3.Timer.Current!.Update();
    }

    /// <summary>Lets everything fall that can, as the game mode does with a new board.</summary>
    protected static void Settle()
    {
        foreach (int index in Field.Instance!.CellIndexs)
        {
            Cell cell = Field.Cells[index]!;
            if (cell.TopObject is not null) continue;
            if (!cell.TryDrop()) cell.TryFeed();
        }
        Rest();
    }

    /// <summary>Steps until every object has come to rest.</summary>
    protected static void Rest()
    {
        Step(2);
        for (int i = 0; !Blackboard.IsAllStayTiles; i++)
        {
            Assert.True(i < 3600, "The board does not come to rest:\n" + BoardText.Draw());
            Step();
        }
    }

    /// <summary>A whole move: begun, shown and ended.</summary>
    protected static Field.SwapResult Swap(Vector2Int a, Vector2Int b, bool forceMove = false)
    {
        Field board = Field.Instance!;
        Field.SwapResult result = board.SwapBegin(a, b, forceMove);
        Step(result.swapFrame);
        board.SwapEnd(result);
        return result;
    }
}
