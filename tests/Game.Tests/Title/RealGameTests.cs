/*
 * Runs the real program twice on one virtual screen and one player folder, finding its way by the
 * colours at fixed points. The first run enters as a guest, types a name and chooses a hero; the
 * second has to reach the game without those questions. Both picture the same corner of the game,
 * and the test compares the two pictures and then looks for the name in the server's database.
 */
using Engine.Tests.Devices;
using Microsoft.Data.Sqlite;

namespace Game.Tests.Title;

/// <summary>The real program as a player meets it: by eye, hand and a Korean keyboard.</summary>
public class RealGameTests
{
    /// <summary>
    /// These belong together with the points given to Await: a change of palette or layout means
    /// adjusting both.
    /// </summary>
    private const string Gold = "#FFC857", Button = "#575DAA", Cream = "#FFF3DC", Meadow = "#86C79B", Dock = "#31346B";

    [FactWith(Need.Screen | Need.Korean)]
    public void A_new_player_begins_with_a_Korean_name_and_is_there_again_tomorrow()
    {
        // Both runs get this folder, and it alone carries the player from one to the other.
        string folder = Directory.CreateTempSubdirectory("player").FullName;
        using var screen = new VirtualScreen();
        using var inputMethod = new InputMethod();
        string first, second;
        using (var game = new RealGame(screen, folder))
        {
            game.Await(200, 1600, Gold, "the way in for guests");
            // On a busy machine a tap may come while the picture still fades.
            game.Await(850, 1850, Button, "the story", () => game.Tap(540, 1600));
            game.Await(150, 1082, Gold, "the question for the name", () => game.Tap(936, 1850));
            // The picture itself is not used here; the call lets the question come to rest before
            // the typing.
            game.StillPicture(150, 1040, 780, 80);
            // The last tap for the story may have come when the question stood already, and taken the keyboard off it.
            game.Tap(540, 970);
            // The first key turns the input method to Korean. On the two-set layout e k f gives 달,
            // x h gives 토 and Shift+r l gives 끼, and Return ends the name 달토끼. The pauses give the
            // input method time to put the syllables together.
            foreach (string key in "Hangul e k f x h Shift+r l Return".Split(' ')) VirtualScreen.Do($"key --delay 100 {key} sleep 0.1");
            game.Await(200, 1760, Gold, "the choice of the hero");
            game.StillPicture(120, 1700, 840, 120);
            game.Tap(800, 1410);
            game.Tap(540, 1760);
            game.Await(958, 297, Cream, "the notices");
            game.Await(440, 1220, Meadow, "the opening scene", () => game.Tap(958, 297));
            game.Await(440, 1600, Dock, "the game", () => game.Tap(960, 220));
            first = game.StillPicture(120, 30, 110, 80);
            game.Quit();
        }
        using (var game = new RealGame(screen, folder))
        {
            // The notices are the first thing awaited, so a question for the name or the hero
            // would make the run fail here.
            game.Await(958, 297, Cream, "the notices of the next day");
            game.Tap(958, 297);
            game.Await(440, 1220, Meadow, "the opening scene again", () => game.Tap(540, 1600));
            game.Await(440, 1600, Dock, "the game again", () => game.Tap(960, 220));
            second = game.StillPicture(120, 30, 110, 80);
            game.Quit();
        }
        // Another name or hero would change hundreds.
        Assert.InRange(first.Count(point => point == '#'), 200, 2000);
        // Compares the pictures position by position. The range above keeps an empty or a filled
        // picture from passing as equal.
        Assert.InRange(first.Zip(second).Count(points => points.First != points.Second), 0, 80);
        Assert.Contains("달토끼", NamesIn(Path.Combine(folder, "server", "game.db")));
        Directory.Delete(folder, recursive: true);
    }

    private static List<string> NamesIn(string database)
    {
        // Without pooling the file is closed together with the connection, so that the folder can
        // be deleted afterwards.
        using var connection = new SqliteConnection($"Data Source={database};Pooling=False");
        connection.Open();
        using SqliteCommand command = connection.CreateCommand();
        command.CommandText = "SELECT name FROM names";
        using SqliteDataReader rows = command.ExecuteReader();
        List<string> names = [];
        while (rows.Read()) names.Add(rows.GetString(0));
        return names;
    }
}
