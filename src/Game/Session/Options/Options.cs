using Engine;

namespace Brix;

/// <summary>
/// The player's settings on this device. As a component it applies them when the game starts, and shows those that
/// screens bind to under "Setting" in the data tree.
/// </summary>
public sealed partial class Options : SetupBehaviour
{
    private static readonly float[] renderScales = [.5f, .75f, 1];
    private static readonly Wait pause = new Wait.RealSeconds(1);

    private static DictionaryObject? setting;
    private static bool still;

    public static Options? Instance { get; private set; }

    /// <summary>A level that doesn't exist changes nothing.</summary>
    public void SetGraphic(int level)
    {
        if ((uint)level < (uint)renderScales.Length && FramePerSeconds.Instance is { } frames)
            frames.RenderScale = renderScales[level];
    }

    /// <summary>Without vibration the camera doesn't shake.</summary>
    public void SetVibration(bool enable)
    {
        // Shaking is switched off as often as it is asked for, and would have to be switched on as often.
        if (still == !enable) return;
        CameraPulse.DisableShake = still = !enable;
    }

    public static void UpdateOrientation() => Screen.Turn(upright: 세로);

    public static void UpdateFPS()
    {
        if (FramePerSeconds.Instance is { } frames) frames.TargetFrameRate = FPS;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        setting = Data.Root.Dictionary("Setting", true);
        setting[nameof(돌파)] = 돌파;
        setting[nameof(퀘스트돌파)] = 퀘스트돌파;
        setting[nameof(던전돌파)] = 던전돌파;
        setting[nameof(스킬자동)] = 스킬자동;
        setting[nameof(검수버전)] = review;
        Instance = this;
    }

    protected override void OnStarted()
    {
        SetGraphic(Graphic);
        SetVibration(Vibration);
        UpdateOrientation();
        UpdateFPS();
        Run(Keep());
    }

    protected override void OnDestroyed()
    {
        if (Instance == this) Instance = null;
    }

    /// <summary>What the player has set outlasts a breakdown.</summary>
    private static IEnumerator<Wait?> Keep()
    {
        while (true)
        {
            yield return pause;
            Preferences.SaveBeside();
        }
    }

    internal static void Reset()
    {
        Instance = null;
        setting = null;
        still = false;
        review = false;
        onSleepMode = null;
        ForgetPresets();
    }
}
