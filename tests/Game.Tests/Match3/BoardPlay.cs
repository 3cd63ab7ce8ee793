using System.Numerics;
using Brix;
using Brix.Match3;

namespace Game.Tests.Match3;

/// <summary>A hand on the gem board of the real game scene, with a <see cref="BoardAudit"/> looking on.</summary>
internal sealed class BoardPlay : IDisposable
{
    /// <summary>The signs of a board's picture, by tile number; "." is an empty cell.</summary>
    private const string Signs = "123456-|*o@X";

    /// <summary>No swap makes a match here.</summary>
    public const string Stuck = "1234561 5612345 3456123 1234561 5612345 3456123 1234561";

    /// <summary>(3, 4) down makes three; (6, 0) to the left does, too, far from them.</summary>
    public const string Simple = "1234561 5612345 3454123 1441561 5612345 3456223 1234562";

    /// <param name="wire">Changes the mode before its first opening.</param>
    public BoardPlay(string picture = Simple, Action<DictionaryObject>? prepare = null, Action<Level>? wire = null)
    {
        Game = new();
        Audit = new();
        // Not before the login: entering the game refills the day's moves.
        var board = new DictionaryObject { ["Field"] = Cells(picture), ["이동횟수"] = 30L };
        prepare?.Invoke(board);
        foreach ((string name, object? value) in board) Set(name, value!);
        wire?.Invoke(Doors.Get<Level>("Board"));
        Game.Open("Board");
    }

    public GamePlay Game { get; }
    public BoardAudit Audit { get; }

    public IEnumerable<string> Troubles => Audit.Faults.Concat(Game.Troubles);

    /// <summary>The board as it is shown, in the form of <see cref="Stuck"/>.</summary>
    public static string Shown =>
        string.Join(' ', BoardAudit.Shown().Select(tile => tile < 0 ? '.' : Signs[tile]).Chunk(Field.Width).Reverse()
            .Select(row => new string(row)));

    /// <param name="picture">Rows from the top, with blanks between them.</param>
    public static ListObject Cells(string picture) =>
        new(picture.Split(' ').Reverse().SelectMany(row => row).Select(sign => (object)(long)Signs.IndexOf(sign)));

    public static long Owned(string name) => Data.Root.Dictionary("User", true).Dictionary("매치3", true).Long(name, 0);

    /// <summary>A point of the board in the window.</summary>
    public static Vector2 At(float x, float y) => BoardPicture.Instance!.ToWindow(new(x, y, 0));

    public static Vector2 At(Vector2Int cell) => At(cell.X + .5f, cell.Y + .5f);

    public static void Swap(int x, int y, int toX, int toY) =>
        SteppedGame.Drag(At(new(x, y)), At(new(toX, toY)), frames: 2);

    public static void Tap(int x, int y) => SteppedGame.Drag(At(new(x, y)), At(new(x, y)), frames: 1);

    /// <summary>Waits until nothing has moved for as long as the longest effect lasts.</summary>
    public void Rest()
    {
        int calm = 0;
        SteppedGame.Until(
            () => (calm = Blackboard.IsFreeze && !Shuffle.Busy ? calm + 1 : 0) > 40, "the board's rest", 6000);
        Audit.CheckRest();
    }

    public void Reopen(string? picture = null)
    {
        Doors.Close("Board");
        SteppedGame.Until(() => !Field.Exists, "the board's end");
        Audit.Expect(MapDesign.Objects.Live.Count == 0, "Views outlive the board.");
        SteppedGame.Pass(2);
        Doors.ClosePopups();
        if (picture is not null) Set("Field", Cells(picture));
        Game.Open("Board");
    }

    /// <summary>Sets a value of the player's board, once the server has caught up and agrees.</summary>
    public void Set(string name, object value)
    {
        string differences = Game.Differences();
        Audit.Expect(differences.Length == 0, "The server differs: " + differences);
        Game.Set("매치3/" + name, value);
    }

    public void Dispose()
    {
        Audit.Dispose();
        Game.Dispose();
    }
}
