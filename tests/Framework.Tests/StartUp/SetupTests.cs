/*
 * Checks how Setup picks, stores and announces the language, keeps the sound options and starts
 * what outlives a scene. The constructor initializes a Setup that supports only "ko" and "en".
 * Tests that need a device language set the static Setup.SystemLanguage before first reading
 * CurrentISO, and stored values are looked up in Preferences.
 */
using System.Globalization;
using Brix;
using Engine;

namespace Framework.Tests.StartUp;

public sealed class SetupTests : FrameworkTest
{
    private readonly Setup setup = new() { Languages = [new("ko", "한국어"), new("en", "English")] };

    public SetupTests() => setup.Initialize();

    [Theory]
    [InlineData("ko-KR", null, "ko")]
    [InlineData("ko-KR", "en", "en")]
    [InlineData("fr-FR", null, "en")]
    [InlineData("ko-KR", "fr", "en")]
    public void The_language_is_the_stored_one_or_that_of_the_device_if_supported(
        string device, string? stored, string expected)
    {
        Setup.SystemLanguage = Setup.NumberOf(new(device));
        if (stored is not null) Preferences.Set(Setup.KeyCurrentLanguage, stored);
        Assert.Equal(expected, setup.CurrentISO);
        Assert.Equal(expected, setup.CurrentLanguage.iso);
        // Reading the language must not write it: with nothing stored the key stays absent, and an
        // unsupported "fr" stays stored although "en" is the answer.
        Assert.Equal(stored,
            Preferences.Has(Setup.KeyCurrentLanguage) ? Preferences.Text(Setup.KeyCurrentLanguage, "") : null);
    }

    /// <summary>
    /// Several cultures can share one code, as "hr-HR" gives "sr", and one without a code of its
    /// own, such as "sw-KE", gives "en".
    /// </summary>
    [Theory]
    [InlineData("ko-KR", "ko")]
    [InlineData("nb-NO", "no")]
    [InlineData("zh-Hant-HK", "zh-tw")]
    [InlineData("zh-CN", "zh-cn")]
    [InlineData("hr-HR", "sr")]
    [InlineData("sw-KE", "en")]
    public void Languages_of_devices_have_codes(string device, string code) =>
        Assert.Equal(code, Setup.SystemLanguageToISO(Setup.NumberOf(new CultureInfo(device))));

    [Fact]
    public void A_change_is_stored_and_told_once()
    {
        Setup.SystemLanguage = Setup.NumberOf(new("ko"));
        List<string> calls = [];
        setup.onPrevChangeLanaguage += () => calls.Add("before");
        // Reading CurrentISO inside the handler proves that the new value is already in place when
        // the event is raised.
        setup.onChangeLanaguage += () => calls.Add(setup.CurrentISO);
        Assert.Equal("ko", setup.CurrentISO);
        // Setting the language already in force raises neither event.
        setup.CurrentISO = "ko";
        setup.CurrentISO = "en";
        Assert.Equal(["before", "en"], calls);
        Assert.Equal("en", Preferences.Text(Setup.KeyCurrentLanguage, ""));
        // This assignment removes the stored key, so the language is again that of the device,
        // "ko".
        SetupBehaviour.CurrentLanguage = "";
        Assert.False(Preferences.Has(Setup.KeyCurrentLanguage));
        Assert.Equal("ko", setup.CurrentISO);
    }

    [Fact]
    public void Channels_keep_mute_and_volume_over_runs()
    {
        AudioSource music = new(), sound = new();
        new SceneObject("Options").Add<SetupBehaviour>(s =>
        {
            s.MusicSource = music;
            s.SoundSource = sound;
        });
        SetupBehaviour.MuteMusic = true;
        setup.Sound!.Volume = .5f;
        Assert.Equal((true, .5f), (music.Mute, sound.Volume));

        AudioSource next = new(), nextSound = new();
        // Fresh sources play the part of a later run. They must receive the values set above, and
        // the mute must stay with the music channel alone.
        setup.InitalizeSound(next, nextSound);
        Assert.Equal((true, false, .5f), (next.Mute, nextSound.Mute, nextSound.Volume));
        Assert.Equal(.5f, setup.Sound!.Volume);
    }

    [Fact]
    public void What_lives_for_the_whole_run_is_made_once()
    {
        Setup started = new() { beforeSceneSpawns = [SceneObject.Template("Pump", o => o.Add<BehaviourManager>())] };
        Initialization.instance = new() { InitializeAssets = [started] };
        Scenes.Load("Title", () => { });
        Initialization.Initialize();
        // The manager was spawned while "Title" was loaded, so it must not go away with that
        // scene.
        Scenes.Unload(Scenes.Get("Title")!);
        Assert.True(BehaviourManager.Exists);
        Assert.Same(started, Setup.Instance);
        // How a percentage is written depends on the current culture, so this checks the culture
        // in force after start-up.
        Assert.Equal("25%", .25.ToString("P0"));
        Assert.Equal("Q5 GooglePlay", $"{Initialization.instance.App} {Initialization.instance.AppStore.Name}");
    }
}
