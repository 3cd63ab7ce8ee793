using Engine;

namespace Brix.UI;

/// <summary>
/// The main screen's menu: the choice of the camera, the way to the community, and the timer that lets
/// an untouched game sleep.
/// </summary>
public sealed class Menu : Component
{
    private SceneObject? _SleepModeObj;
    private int Remaintime;
    private float Timer;

    public AssetReference sleepWindow { get; set; }

    /// <summary>Where the community's web address is found.</summary>
    public DataReference CommunityData { get; set; }

    /// <summary>
    /// Shows and stores whether the camera is close to the hero. It comes with the menu's list, when that is made.
    /// </summary>
    public Toggle? cameraToggle
    {
        get;
        set
        {
            field = value;
            value?.SetQuietly(CameraRig.IsClose);
            value?.Changed.Bind(close => Options.Camera = close ? 1 : 0);
        }
    }

    public bool HasCommunity => CommunityData.Get("").Length > 0;

    /// <summary>The player is asked something, and must find the question when he comes back.</summary>
    private static bool IsAsked =>
        DialogWindow.Instance is { Object.ActiveInHierarchy: true } || StandInPanel.IsOpen || Q5.Tutorial.IsOpen;

    public void OnCommunityBtn() => Link.OpenPage(CommunityData.Get(""));

    /// <summary>Starts the idle timer from 0, or stops it.</summary>
    public void SetSleepMode(bool on)
    {
        BehaviourManager.RemoveEvent(BehaviourManager.Mode.Frame, Idle);
        if (!on || _SleepModeObj is not null) return;
        Timer = 0;
        BehaviourManager.AddEvent(BehaviourManager.Mode.Frame, Idle);
    }

    protected override void OnCreated() => Remaintime = Tables.Of("Manager").Int("절전모드전환");

    protected override void OnEnabled()
    {
        Options.onSleepMode += SetSleepMode;
        SetSleepMode(Options.SleepMode);
    }

    protected override void OnDisabled()
    {
        Options.onSleepMode -= SetSleepMode;
        SetSleepMode(false);
    }

    private void Idle(float delta)
    {
        // A night for which the computer slept is one frame.
        Timer = Input.Held || Input.Events.Count > 0 ? 0
            : Timer + MathF.Min(Clock.UnscaledDelta, SceneLoop.LongestFrame);
        if (Timer < Remaintime || IsAsked) return;
        SetSleepMode(false);
        if (Cache.LocalCanvas is { } canvas) Sleep(canvas.Object);
    }

    private void Sleep(SceneObject canvas)
    {
        _SleepModeObj = sleepWindow.Instantiate(canvas);
        BrixObject window = _SleepModeObj.Get<BrixObject>()!;
        window.Initialize();
        window.BindReleased(_ =>
        {
            _SleepModeObj.Destroy();
            _SleepModeObj = null;
            SetSleepMode(EnabledInHierarchy && Options.SleepMode);
        });
    }
}
