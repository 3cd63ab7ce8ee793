using Engine;

namespace Brix;

public sealed partial class Options
{
    private const string LogoutKey = "Setup/Logout", RemovedKey = "Setup/계정삭제",
        SleepKey = "Setup/SleepMode", PortraitKey = "Setup/Potrait";

    private static bool review;

    /// <summary>
    /// Raised with the new value when <see cref="SleepMode"/> has changed. May be used from any thread.
    /// </summary>
    public static event Action<bool>? onSleepMode;

    /// <summary>The player has logged out: the next login begins with no account.</summary>
    public static bool Logout { get => Is(LogoutKey); set => SetAndSave(LogoutKey, value); }

    public static bool 계정삭제 { get => Is(RemovedKey); set => SetAndSave(RemovedKey, value); }

    /// <summary>Until the game has been entered for the first time.</summary>
    public static bool 최초실행 { get => Is("Setup/InitializeApp", true); set => Set("Setup/InitializeApp", value); }

    /// <summary>Off until the player has been asked, or has switched it on.</summary>
    public static bool Push { get => Is("Setup/Push"); set => Set("Setup/Push", value); }
    public static bool NightPush { get => Is("Setup/NightPush"); set => Set("Setup/NightPush", value); }

    /// <summary>One bit for each kind of chat line.</summary>
    public static int ChatFilter
    {
        get => Preferences.Int("Setup/ChatFilter", 5);
        set => Preferences.Set("Setup/ChatFilter", value);
    }

    /// <summary>Chests are opened many at once.</summary>
    public static bool TreasureChest
    {
        get => Is("Setup/TreasureChest", true);
        set => Set("Setup/TreasureChest", value);
    }

    public static int Camera { get => Preferences.Int("Setup/Camera"); set => Preferences.Set("Setup/Camera", value); }

    /// <summary>The server's time when the player hid the notices for that day.</summary>
    public static long NotifiesHide
    {
        get => Preferences.Long("NotifiesHide");
        set => Preferences.Set("NotifiesHide", value);
    }

    /// <summary>The time when the player hid the recommended update for that day.</summary>
    public static long HideUpdateDialog
    {
        get => Preferences.Long("HideUpdateDialog");
        set => Preferences.Set("HideUpdateDialog", value);
    }

    public static bool Vibration
    {
        get => Is("Setup/Vibration", true);
        set
        {
            Set("Setup/Vibration", value);
            Instance?.SetVibration(value);
        }
    }

    /// <summary>0 to 2, the best.</summary>
    public static int Graphic
    {
        get => Preferences.Int("Setup/Graphic", 1);
        set
        {
            Preferences.Set("Setup/Graphic", value);
            Instance?.SetGraphic(value);
        }
    }

    /// <summary>Until the player chooses, a machine without a graphics card is spared half of the pictures.</summary>
    public static int FPS
    {
        get => Preferences.Int("Setup/FPS", Graphics.Device.InSoftware ? 30 : 60);
        set
        {
            Preferences.Set("Setup/FPS", value);
            UpdateFPS();
        }
    }

    /// <summary>The window stands upright. What the player does to the window itself counts from then on.</summary>
    public static bool 세로
    {
        get => Preferences.Has(PortraitKey) ? Is(PortraitKey) : Screen.Height > Screen.Width;
        set
        {
            Set(PortraitKey, value);
            UpdateOrientation();
        }
    }

    public static bool SleepMode
    {
        get => Is(SleepKey, true);
        set
        {
            if (value == SleepMode) return;
            Set(SleepKey, value);
            onSleepMode?.Invoke(value);
        }
    }

    /// <summary>On stages the next one begins by itself.</summary>
    public static bool 돌파 { get => Is("Game/Pass"); set => SetToggleAndTable("Game/Pass", nameof(돌파), value); }

    public static bool 스킬자동
    {
        get => Is("Game/SkillAuto");
        set => SetToggleAndTable("Game/SkillAuto", nameof(스킬자동), value);
    }

    /// <summary>Whether the player has ever switched <see cref="스킬자동"/>.</summary>
    public static bool KnowsAuto => Preferences.Has("Game/SkillAuto");

    public static bool 퀘스트돌파
    {
        get => Is("Quest/Pass", true);
        set => SetToggleAndTable("Quest/Pass", nameof(퀘스트돌파), value);
    }
    public static bool 던전돌파
    {
        get => Is("Dungeon/Pass");
        set => SetToggleAndTable("Dungeon/Pass", nameof(던전돌파), value);
    }

    /// <summary>Whether this is a build under a store's review, as the server says; not stored.</summary>
    public static bool 검수버전
    {
        get => review;
        set
        {
            review = value;
            if (setting is not null) setting[nameof(검수버전)] = value;
        }
    }

    /// <summary>Stores a toggle, and tells the screens that show it.</summary>
    public static void SetToggleAndTable(string key, string name, bool value)
    {
        Set(key, value);
        if (setting is null) return;
        setting[name] = value;
        DataUpdateEvent.Notify("Setting", name);
    }

    private static bool Is(string key, bool missing = false) => Preferences.Int(key, missing ? 1 : 0) == 1;

    private static void Set(string key, bool value) => Preferences.Set(key, value ? 1 : 0);

    private static void SetAndSave(string key, bool value)
    {
        Set(key, value);
        Preferences.Save();
    }
}
