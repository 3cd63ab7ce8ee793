/*
 * Checks how Options keeps the player's choices in three places: preferences on the device, the
 * Setting dictionary that the interface listens to, and the player's document on the server. Each
 * test creates Setup first and then adds the Options component with its two audio sources, except
 * the one about skill presets, which needs a login instead.
 */
using Brix;
using Engine;

namespace Game.Tests.Session;

public class OptionsTests : SessionTest
{
    [Fact]
    public void Toggles_are_stored_and_shown_under_the_settings()
    {
        Data.Root.Remove("Setting");
        Options.검수버전 = true;
        Options.돌파 = true;
        // Set before the component exists, the toggles are kept but not yet shown; adding it fills
        // Setting.
        Assert.False(Data.Root.ContainsKey("Setting"));
        new Setup().Initialize();
        new SceneObject("Options").Add<Options>(o =>
        {
            o.MusicSource = new AudioSource();
            o.SoundSource = new AudioSource();
        });
        DictionaryObject setting = Data.Root.Dictionary("Setting", true);
        Assert.Equal("""{"돌파":true,"퀘스트돌파":true,"던전돌파":false,"스킬자동":false,"검수버전":true}""", Json.Serialize(setting));

        bool? heard = null;
        // Kept in a variable because Remove needs the same delegate as Add. Assert.False also
        // fails on null, so it proves that the listener was called.
        Action<object?> listener = value => heard = (bool)value!;
        DataUpdateEvent.Add(listener, "Setting", "돌파");
        Options.돌파 = false;
        DataUpdateEvent.Remove(listener, "Setting", "돌파");
        Assert.False(heard);

        Options.KeepWindow(new(10, 20, 540, 960, true));
        Assert.Equal(new(10, 20, 540, 960, true), Options.Place);

        Assert.Equal(60, Options.FPS);
        Preferences.Set("Setup/Push", 2);
        Assert.False(Options.Push);
        int changes = 0;
        Options.onSleepMode += _ => changes++;
        Options.SleepMode = true;
        Options.SleepMode = false;
        Options.TreasureChest = false;
        // Switching on and off again raises onSleepMode once, not twice.
        Assert.Equal((1, false, false), (changes, Options.SleepMode, Options.TreasureChest));
    }

    [Fact]
    public void A_breakdown_costs_no_setting_that_is_two_seconds_old()
    {
        string file = PlayerFolder.File("settings.json");
        Preferences.Open(file);
        new Setup().Initialize();
        new SceneObject("Options").Add<Options>(o =>
        {
            o.MusicSource = new AudioSource();
            o.SoundSource = new AudioSource();
        });
        Frame();
        Options.ChatFilter = 3;
        Frame(120);
        // Opening the file again without saving stands for a new run after a crash: only what the
        // 120 frames wrote by themselves is found.
        Preferences.Open(file);
        Assert.Equal(3, Options.ChatFilter);
    }

    /// <summary>However often the player switches it, and in the next run too.</summary>
    [Fact]
    public void Without_vibration_the_camera_never_shakes()
    {
        Options.Vibration = false;
        new Setup().Initialize();
        new SceneObject("Options").Add<Options>(o =>
        {
            o.MusicSource = new AudioSource();
            o.SoundSource = new AudioSource();
        });
        Frame();
        Assert.True(CameraPulse.DisableShake);
        // Off twice, then on once: the switch must hold a state and not count, or the camera would
        // stay still.
        Options.Vibration = false;
        Options.Vibration = true;
        Assert.False(CameraPulse.DisableShake);
    }

    [Fact]
    public void Skill_presets_are_those_of_the_document_and_change_by_rules()
    {
        Login();
        Options.스킬프리셋 = 0;
        Frame(2);
        // Choosing the preset that already holds sends nothing.
        Assert.Empty(Transport.Sent);
        Options.스킬프리셋 = 2;
        // A side entry of -1 follows the main preset, here 2.
        Assert.Equal(2, Options.GetSideSkillPreset(SkillPresetType.Quest, 5));
        Assert.Equal([-1, -1, -1, -1, -1, -1], Options.GetSkillPresets(SkillPresetType.Quest));
        Options.SetSideSkillPreset(SkillPresetType.Quest, 5, 2);
        Options.SetSideSkillPreset(SkillPresetType.Quest, 1, 4);
        Frame(4);
        // One packet for the main preset and one for side 1. Side 5 already resolves to 2, so
        // setting it to 2 sends nothing and its -1 stays.
        Assert.Equal(2, Transport.Sent.Count);
        Assert.Equal("[-1,4,-1,-1,-1,-1]", Json.Serialize(Stored.List("사이드_스킬프리셋", true)[0]));

        Gateway.UpdateData([], []);
        Assert.Equal(0, Options.GetSideSkillPreset(SkillPresetType.Quest, 1));
    }
}
