namespace Engine.Tests.Device;

public sealed class PreferencesTests : SceneTest
{
    private readonly string folder = Directory.CreateTempSubdirectory("preferences").FullName;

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
        SceneLoop.Current.Quit();

        Preferences.Open(Settings);
        Assert.Equal(("도담", 3, .3f, false),
            (Preferences.Text("name", ""), Preferences.Int("count"),
                Preferences.Float("volume"), Preferences.Has("gone")));
        Assert.Equal(("none", 7), (Preferences.Text("count", "none"), Preferences.Int("name", 7)));
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Damaged_settings_are_kept_aside()
    {
        SafeFile.Write(Settings, "{\"name\": "u8);
        Preferences.Open(Settings);
        Assert.False(Preferences.Has("name"));
        string kept = Assert.Single(Directory.GetFiles(Path.GetDirectoryName(Settings)!));
        Assert.Equal([kept], SafeFile.Damaged);
        Assert.StartsWith($"{Settings} is damaged and is kept as {kept}: ", Assert.Single(TakeLog()));
        Directory.Delete(folder, recursive: true);
    }
}
