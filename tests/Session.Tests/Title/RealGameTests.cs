using System.Diagnostics;
using Brix;
using Engine;
using Microsoft.Data.Sqlite;

namespace Game.Tests.Title;

/// <summary>The real program as a player meets it: by eye, hand and a Korean keyboard.</summary>
public sealed class RealGameTests : IDisposable
{
    private const string Gold = "#FFC857", Button = "#575DAA", Cream = "#FFF3DC", Meadow = "#86C79B";

    private readonly Rehearsal places = new();
    private readonly string folder = Directory.CreateTempSubdirectory("player").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [FactWith(Need.Screen | Need.Korean)]
    public void A_new_player_with_a_Korean_name_wins_grows_and_swaps_and_finds_it_all_again()
    {
        using var screen = new VirtualScreen();
        using var inputMethod = new InputMethod();
        string first, second;
        using (var game = new RealGame(screen, folder))
        {
            game.Await(200, 1600, Gold, "the way in for guests");
            // On a busy machine a tap may come while the picture still fades.
            game.Await(850, 1850, Button, "the story", () => game.Tap(540, 1600));
            game.Await(150, 1082, Gold, "the question for the name", () => game.Tap(936, 1850));
            game.StillPicture(150, 1040, 780, 80);
            // The last tap for the story may have come when the question stood already, and taken the keyboard off it.
            game.Tap(540, 970);
            foreach (string key in "Hangul e k f x h Shift+r l Return".Split(' '))
                VirtualScreen.Do($"key --delay 100 {key} sleep 0.1");
            game.Await(200, 1760, Gold, "the choice of the hero");
            game.StillPicture(120, 1700, 840, 120);
            game.Tap(800, 1410);
            game.Tap(540, 1760);
            game.Await(440, 1220, Meadow, "the opening scene");
            // "Skip", and the tab to which the tutorial points.
            game.Await(() => Stored("스테이지/오픈") != "\"00000000\"", "a won stage", () =>
                game.Tap(new(960, 220), places.HeroTab));
            game.Await(() => Stored("강화레벨/공격력") is not ("0" or "null"), "an upgrade", () =>
            {
                GoBack(game);
                game.Tap(places.QuitNo, places.HeroTab, places.EnhancePage, places.AttackUp);
            });
            GoBack(game);
            game.Tap(places.QuitNo);
            first = game.StillPicture(120, 30, 110, 40);

            string moves = Stored("매치3/이동횟수");
            // The first taps go to the board's tutorial.
            game.Tap(places.BoardDoor, places.SwapFrom, places.SwapFrom);
            game.Await(() => Stored("매치3/이동횟수") != moves, "a move on the board",
                () => game.Drag(places.SwapFrom, places.SwapTo));
            game.StartAgain();
            game.Terminate();
        }
        // The moves on the board are no proof: a new hour refills them.
        string[] kept = ["Nickname", "강화레벨/공격력", "매치3/Field"], played = [.. kept.Select(Stored)];
        Assert.NotEqual("0", Stored("PauseTime"));

        using (var game = new RealGame(screen, folder))
        {
            // There its window was moved to.
            Assert.Equal((0, 0), (game.Opened("X"), game.Opened("Y")));
            game.Await(958, 297, Cream, "the notices of the next start");
            game.Tap(958, 297);
            // On their way out they pass through the meadow's colour.
            game.StillPicture(500, 960, 80, 80);
            game.Await(540, 1000, Meadow, "the game again", () => VirtualScreen.Do("key Return"));
            second = game.StillPicture(120, 30, 110, 40);
            GoBack(game);
            game.Tap(places.QuitYes);
            game.AwaitEnd();
        }
        // Another name would change hundreds.
        Assert.InRange(first.Count(point => point == '#'), 100, 2000);
        Assert.InRange(first.Zip(second).Count(points => points.First != points.Second), 0, 80);
        Assert.Equal(played, kept.Select(Stored));
        Assert.Equal("\"달토끼\"", played[0]);
    }

    [FactWith(Need.Screen)]
    public void Whoever_gets_no_game_reads_why()
    {
        using var screen = new VirtualScreen();
        using Process game = VirtualScreen.Start("env",
            $"{PlayerFolder.Variable}={folder} {KnownServer.Variable}=nowhere {RealGame.Program}");
        bool told = SpinWait.SpinUntil(
            () => game.HasExited || screen.At(640, 300) != "#000000", TimeSpan.FromSeconds(60));
        Assert.True(told && !game.HasExited, "No box waits for the player.");
        game.Kill();
        game.WaitForExit();
    }

    /// <summary>Closes whatever is open, until the game asks whether to quit.</summary>
    private void GoBack(RealGame game) => game.Await(
        () => game.Shows(places.QuitYes, Gold) && game.Shows(places.QuitNo, Button),
        "the question whether to quit",
        () => VirtualScreen.Do("key Escape"));

    /// <summary>A value of the one player that the game's server has on its disk, as JSON.</summary>
    private string Stored(string path)
    {
        using var connection =
            new SqliteConnection($"Data Source={Path.Combine(folder, "server", "game.db")};Pooling=False");
        connection.Open();
        using SqliteCommand command = connection.CreateCommand();
        command.CommandText = "SELECT (SELECT COUNT(*) FROM accounts), user FROM accounts";
        using SqliteDataReader row = command.ExecuteReader();
        Assert.True(row.Read() && row.GetInt32(0) == 1, "The server has not just one account.");
        return Json.Serialize(
            Table.DataFind((DictionaryObject)Json.ToJsonObject(row.GetString(1))!, 0, path.Split('/')));
    }
}
