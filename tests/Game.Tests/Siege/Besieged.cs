/*
 * Plays the game in a child process until it is killed, and reports its state as lines of text.
 * Play starts the server, logs in through Enter, then alternates Act and Wait. The waiting goes
 * through Until, which advances the scene loop by real time and calls Tell after each frame, so
 * progress is reported while a step waits. BesiegedGame reads the lines: one prefix marks the
 * server's process, the other a new Progress, and other text counts as an error.
 */
using System.Diagnostics;
using System.Numerics;
using Brix;
using Brix.Match3;
using Engine;
using Game.Tests.Match3;

namespace Game.Tests.Siege;

/// <summary>
/// The game in a process of its own, in real time and with its own server, played by a hasty hand until somebody kills
/// it. It says at once what is on the screen.
/// </summary>
internal sealed class Besieged(LocalServer server, TextWriter report)
{
    /// <summary>Stands in the environment of the process that plays.</summary>
    public const string Variable = "LANTERN_PARADE_BESIEGED";

    /// <summary>What begins the lines that are meant for <see cref="BesiegedGame"/>.</summary>
    public const string Server = "server ", Shown = "shown ";

    private const int Korean = 23;
    private const double FrameSeconds = .02;

    private static readonly string[] stats = ["공격력", "생명력"];

    private Progress shown;
    private int? serverID;
    /// <summary>
    /// Kept from one Until to the next, so that the time spent between them goes into the next
    /// frame.
    /// </summary>
    private long lastFrame = Stopwatch.GetTimestamp();

    public static void Play(int seed, TextWriter report)
    {
        // The reader works line by line, so an error of several lines must become one, or it would
        // count several times.
        Log.Written += entry =>
        {
            if (entry.Level == LogLevel.Error) report.WriteLine(entry.ToString().ReplaceLineEndings(" "));
        };
        Preferences.Open(PlayerFolder.File("settings.json"));
        Setup.SystemLanguage = Korean;
        string folder = AppContext.BaseDirectory;
        using var server = new LocalServer(
            Path.Combine(folder, "LanternServer"), PlayerFolder.File("server"), Path.Combine(folder, "content"));
        Brix.StartUp.Begin(server);
        Screen.Minimised = true;
        var player = new Besieged(server, report);
        player.Enter();
        // Has no exit: only the end of the process stops it. The seed fixes the random numbers,
        // but not the timing.
        for (var random = new Random(seed); ;)
        {
            player.Act(random);
            player.Wait(random.NextDouble() * .4);
        }
    }

    private void Enter()
    {
        Entrance entrance = Entrance.Open();
        Login login = entrance.Login;
        Until(() => entrance.IsReady);
        login.Enabled = true;
        Until(() => login.LoginSuccess);
        if (Player.User.String("CreatureID", "") == "") ApiGateway.Instance!.SendObject("SelectCharacter", "A");
        login.GameStart();
        Until(() => !login.Alive);
        // Done once the login is gone and before the first Act, whose random presses follow no
        // guided course.
        Brix.Q5.Tutorial.Instance!.items.Clear();
        Scenario.Instance!.Enabled = false;
        Brix.UI.EventShopBtn.Instance!.Enabled = false;
    }

    private void Act(Random random)
    {
        if (DialogWindow.Instance!.Object.Active) DialogWindow.Instance.OnConfirm();
        Tap("StandIn/구매");
        // His pocket money may be spent.
        Tap("StandIn/닫기");
        // Of twelve numbers, 0 buys gems, 1 and 2 summon, 3 to 6 upgrade, and 7 to 11 move on the
        // board.
        switch (random.Next(12))
        {
            case 0:
                InApp.Instance!.Purchase("gem_1000");
                break;
            case < 3:
                Press.Enqueue("SummonItem", new ListObject { "무기", 0L });
                break;
            case < 7:
                Press.Enqueue("EnhancementLevelUp", new ListObject { stats[random.Next(stats.Length)], 1L });
                break;
            default:
                Move();
                break;
        }
    }

    /// <summary>
    /// Does nothing more if the opened board has no field yet. A tip with a negative target offers
    /// no move; then the first booster is tapped twice, if there is one.
    /// </summary>
    private void Move()
    {
        Doors.ClosePopups();
        if (!Doors.IsOpen("Board"))
        {
            Doors.Open("Board");
            Wait(.5);
        }
        if (!Field.Exists) return;
        PlayTips.BuildTip();
        if (PlayTips.to >= 0)
        {
            SteppedGame.Drag(
                BoardPlay.At(Extentions.ToTilePosition(PlayTips.from)),
                BoardPlay.At(Extentions.ToTilePosition(PlayTips.to)));
        }
        else if (Field.Cells.FirstOrDefault(IsBooster) is { TilePosition: var booster })
        {
            BoardPlay.Tap(booster.X, booster.Y);
            BoardPlay.Tap(booster.X, booster.Y);
        }
    }

    private static bool IsBooster(Cell? cell) => cell?.TopObject?.Tile.IsFlag(Tile.Flag.부스터) == true;

    private void Tap(string control)
    {
        if (SteppedGame.Live(control) is not { } live) return;
        Vector2 at = HitTest.MiddleOf(live.Object);
        SteppedGame.Drag(at, at);
    }

    private void Wait(double seconds)
    {
        long begin = Stopwatch.GetTimestamp();
        Until(() => Stopwatch.GetElapsedTime(begin).TotalSeconds >= seconds);
    }

    /// <summary>
    /// Tests before the first frame, so a condition that already holds costs no time. It has no
    /// time limit.
    /// </summary>
    private void Until(Func<bool> reached)
    {
        while (!reached())
        {
            Thread.Sleep(TimeSpan.FromSeconds(FrameSeconds));
            long now = Stopwatch.GetTimestamp();
            SceneLoop.Current.Advance((float)Stopwatch.GetElapsedTime(lastFrame, now).TotalSeconds);
            lastFrame = now;
            Tell();
        }
    }

    private void Tell()
    {
        // A restarted server has another process ID, which BesiegedGame needs to kill the right
        // one.
        if (server.ProcessID is { } id && id != serverID) report.WriteLine(Server + (serverID = id));
        if (!Data.Root.TryGetValue("User", out object? user) || user is not DictionaryObject document) return;
        // Only changes are told, since each line counts as one more state in BesiegedGame.
        if (Progress.Of(document) is var now && now == shown) return;
        shown = now;
        report.WriteLine(Shown + now);
    }
}
