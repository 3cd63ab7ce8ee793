/*
 * Checks that Preferences keeps its values in a JSON file and copes with a folder that refuses it,
 * a damaged file and one that is in use. Opening the same path again plays the part of a restart.
 * Trouble is told through the log, which TakeLog hands over, and through SafeFile.Damaged.
 */
using Engine.Tests.Scene;

namespace Engine.Tests.Device;

public sealed class PreferencesTests : SceneTest
{
    private readonly string folder;

    public PreferencesTests() => folder = NewFolder();

    private string Settings => Path.Combine(folder, "player", "settings.json");

    [Fact]
    public void Settings_outlive_the_program()
    {
        Preferences.Open(Settings);
        Preferences.Set("name", "도담");
        Preferences.Set("count", 3);
        Preferences.Set("volume", .3f);
        Preferences.Set("gone", 1);
        Preferences.Delete("gone");
        // Quit disables the scene's objects, and a value set at that moment must still reach the
        // file. Nothing calls Save here, so quitting has to do it, after the objects had their
        // say.
        new SceneObject("Screen").Add(new Recorder { On = { ["disabled"] = _ => Preferences.Set("left", 1) } });
        SceneLoop.Current.Quit();

        Preferences.Open(Settings);
        Assert.Equal(("도담", 3, .3f, false),
            (Preferences.Text("name", ""), Preferences.Int("count"),
                Preferences.Float("volume"), Preferences.Has("gone")));
        Assert.True(Preferences.Has("left"));
        // A value of another kind counts as missing: "count" is a number and "name" a text, so
        // both give the default.
        Assert.Equal(("none", 7), (Preferences.Text("count", "none"), Preferences.Int("name", 7)));

        Preferences.Delete("count");
        Preferences.Save();
        Preferences.Open(Settings);
        Assert.False(Preferences.Has("count"));
    }

    [Fact]
    public void A_folder_that_refuses_them_is_told_once_until_it_takes_them_again()
    {
        string place = Path.GetDirectoryName(Settings)!;
        Preferences.Open(Settings);
        for (int time = 0; time < 2; time++)
        {
            // In the second round the folder exists, made by the Save that ended the first.
            if (Directory.Exists(place)) Directory.Delete(place, recursive: true);
            File.WriteAllText(place, "in the way");
            Preferences.Set("count", time);
            Preferences.Save();
            Preferences.Save();
            // Two saves failed but one line is logged. The Save that succeeds below makes the next
            // failure worth telling again, so the second round finds its own line.
            Assert.StartsWith("The settings can't be saved: ", Assert.Single(TakeLog()));
            File.Delete(place);
            Preferences.Save();
        }
        Preferences.Open(Settings);
        Assert.Equal(1, Preferences.Int("count"));
    }

    [Fact]
    public void Damaged_settings_are_kept_aside()
    {
        // JSON that breaks off, as after a write that was cut short.
        SafeFile.Write(Settings, "{\"name\": "u8);
        Preferences.Open(Settings);
        Assert.False(Preferences.Has("name"));
        // One file is left in the folder, so the damaged one was moved and not copied.
        string kept = Assert.Single(Directory.GetFiles(Path.GetDirectoryName(Settings)!));
        Assert.Equal([kept], SafeFile.Damaged);
        Assert.StartsWith($"{Settings} is damaged and is kept as {kept}: ", Assert.Single(TakeLog()));
    }

    /// <summary>As a virus scanner or a backup does.</summary>
    [Fact]
    public async Task Settings_that_are_in_use_are_waited_for_and_never_taken_for_damaged()
    {
        SafeFile.Write(Settings, "{\"name\": \"도담\"}"u8);
        Task use = Use(TimeSpan.FromSeconds(.3));
        Preferences.Open(Settings);
        Assert.Equal("도담", Preferences.Text("name", ""));
        await use;

        use = Use(TimeSpan.FromSeconds(4));
        // Four seconds are longer than Open waits. It throws instead of starting with empty
        // settings, and the file stays as it was.
        Assert.StartsWith($"{Settings} can't be read now.",
            Assert.Throws<IOException>(() => Preferences.Open(Settings)).Message);
        await use;
        Preferences.Open(Settings);
        Assert.Equal("도담", Preferences.Text("name", ""));
        Assert.Empty(SafeFile.Damaged);

        // An async method runs up to its first real wait before it returns, so the file is already
        // locked when the caller goes on.
        async Task Use(TimeSpan time)
        {
            await using var scanner = new FileStream(Settings, FileMode.Open, FileAccess.Read, FileShare.None);
            await Task.Delay(time);
        }
    }

    /// <summary>As on a disk that can only be read.</summary>
    [Fact]
    public void A_damaged_file_that_can_not_be_moved_stops_nothing()
    {
        SafeFile.Write(Settings, "{"u8);
        // A folder takes the very name that the damaged file would get from its time of writing,
        // so the move fails.
        Directory.CreateDirectory($"{Settings}.{File.GetLastWriteTimeUtc(Settings):yyyyMMdd-HHmmss}");
        Preferences.Open(Settings);
        Assert.Equal([Settings], SafeFile.Damaged);
        Assert.StartsWith($"{Settings} is damaged and can't be moved away (", Assert.Single(TakeLog()));
    }
}
