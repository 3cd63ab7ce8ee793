using Brix;
using Brix.Match3;
using Engine;

namespace Game.Tests.Match3;

/// <summary>
/// A hasty player who doesn't wait for the board: good and bad swaps, double taps, items, last
/// moves, closing and resizing.
/// </summary>
internal sealed class BoardRun : ILongRun
{
    private static readonly string[] items = ["드릴", "폭탄", "유도", "무지개"];
    private static readonly (int Width, int Height)[] windows = [(540, 960), (1280, 720), (900, 1000), (1080, 2400)];
    private static readonly Vector2Int[] ways = [new(1, 0), new(-1, 0), new(0, 1), new(0, -1)];

    private Random random = null!;
    private BoardPlay play = null!;

    public string Name => "board";
    public string Amount => "MOVES";
    public string Purpose => "plays the gem board by pointer, and checks every report against what happened";

    public IReadOnlyList<string> Run(int amount, int seed, TextWriter report)
    {
        random = new(seed);
        using (play = new())
        {
            FixedRandom.Seed(seed);
            Screen.Minimised = true;
            BoardAudit audit = play.Audit;
            for (int idle = 0; audit.Swaps < amount && audit.Faults.Count == 0;)
            {
                int before = audit.Swaps;
                Act();
                Wait(random.Next(4) == 0 ? random.Next(2, 18) : random.Next(18, 60));
                idle = audit.Swaps > before ? 0 : idle + 1;
                if (idle > 300) audit.Faults.Add("The board takes no move any more: " + BoardPlay.Shown);
            }
            play.Rest();
            play.Set("이동횟수", 0L);

            IEnumerable<string> calls =
                audit.Calls.Where(call => call.Key.StartsWith("Match3")).Select(call => $"{call.Value} {call.Key}");
            report.WriteLine(
                $"{audit.Swaps} swaps, {audit.Pairs} pairs, {audit.Gone} tiles gone; {string.Join(", ", calls)}");
            return [.. play.Troubles];
        }
    }

    private void Act()
    {
        switch (random.Next(200))
        {
            case 0:
                play.Reopen(random.Next(2) == 0 ? BoardPlay.Stuck : null);
                break;
            case 1:
                (int width, int height) = windows[random.Next(windows.Length)];
                Screen.Resize(width, height);
                break;
            case < 6:
                play.Rest();
                play.Game.Transport.Sent.Clear();
                break;
            case < 12:
                UseItem(items[random.Next(items.Length)]);
                break;
            case < 30 when BoardPlay.Owned("이동횟수") == 0:
                play.Set("이동횟수", (long)random.Next(1, 200));
                break;
            case < 18:
                Vector2Int cell = ABooster() ?? AnyCell();
                BoardPlay.Tap(cell.X, cell.Y);
                BoardPlay.Tap(cell.X, cell.Y);
                break;
            case < 50:
                Vector2Int from = (random.Next(2) == 0 ? ABooster() : null) ?? AnyCell();
                Drag(from, from + ways[random.Next(ways.Length)]);
                break;
            default:
                PlayTips.BuildTip();
                if (PlayTips.to >= 0)
                    Drag(Extentions.ToTilePosition(PlayTips.from), Extentions.ToTilePosition(PlayTips.to));
                break;
        }
    }

    private void UseItem(string item)
    {
        if (BoardPlay.Owned(item) == 0) play.Set(item, 3L);
        // The last one may be on the board, and not yet reported.
        if (Doors.ScreenOf("Board")!.GetAllBelow<Toggle>()
            .First(toggle => toggle.Object.Name == item) is not { Usable: true } button) return;
        SteppedGame.Drag(HitTest.MiddleOf(button.Object), HitTest.MiddleOf(button.Object), frames: 1);
        Vector2Int cell = AnyCell();
        BoardPlay.Tap(cell.X, cell.Y);
    }

    private void Drag(Vector2Int from, Vector2Int to) =>
        SteppedGame.Drag(BoardPlay.At(from), BoardPlay.At(to), random.Next(1, 4));

    /// <summary>Lets so many board frames pass, in frames of a slow machine.</summary>
    private void Wait(int frames)
    {
        for (int length; frames > 0; frames -= length)
            SceneLoop.Current.Advance((length = random.Next(1, 9)) * Clock.DefaultStep);
    }

    private Vector2Int AnyCell() => new(random.Next(Field.Width), random.Next(Field.Height));

    private Vector2Int? ABooster() =>
        Field.Cells.Where(cell => cell!.TopObject?.Tile.IsFlag(Tile.Flag.부스터) == true)
            .ToArray() is { Length: > 0 } cells
        ? cells[random.Next(cells.Length)]!.TilePosition
        : null;
}
