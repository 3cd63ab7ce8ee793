using Engine;

namespace Brix;

/// <summary>
/// Tells when the window turns from tall to wide or back, and when its safe area changes. It sits on the scene's event
/// system.
/// </summary>
public sealed class OrientationSystem : Component
{
    private const string Home = "EventSystem";
    private static OrientationSystem? instance;
    private static bool isLandscape;
    private Rect safeArea;

    /// <summary>Made when first asked for; none once the program ends.</summary>
    public static OrientationSystem? Instance
    {
        get
        {
            if (instance.Alive()) return instance;
            if (BehaviourManager.ApplicationQuit) return null;
            if (Scenes.Find("/" + Home) is not { } home) (home = new SceneObject(Home)).ToBack();
            return instance = home.Get<OrientationSystem>() ?? home.Add<OrientationSystem>();
        }
        set => instance = value;
    }

    public static bool Exists => instance.Alive();

    public SceneEvent onPortrait { get; } = new();
    public SceneEvent onLandscape { get; } = new();

    /// <summary>True for landscape.</summary>
    public SceneEvent<bool> onUpdatedOrientation { get; } = new();
    public SceneEvent<Rect> onUpdateSafeArea { get; } = new();

    /// <summary>Measures the window; setting it tells the change.</summary>
    public bool IsLandscape
    {
        get => Screen.Width >= Screen.Height;
        set
        {
            if (value == isLandscape) return;
            isLandscape = value;
            RaiseOrientation();
            onUpdatedOrientation.Raise(value);
        }
    }

    public Rect SafeArea
    {
        get => safeArea;
        set
        {
            if (value == safeArea) return;
            safeArea = value;
            onUpdateSafeArea.Raise(value);
        }
    }

    protected override void OnCreated() => Read();
    protected override void OnEnabled() => instance = this;

    protected override void OnDisabled()
    {
        if (instance == this) instance = null;
    }

    protected override void OnStarted()
    {
        Read();
        RaiseOrientation();
    }

    protected override void OnFrame(float delta)
    {
        IsLandscape = IsLandscape;
        SafeArea = Screen.SafeArea;
    }

    internal static void Reset()
    {
        instance = null;
        isLandscape = false;
    }

    private void Read()
    {
        isLandscape = IsLandscape;
        safeArea = Screen.SafeArea;
    }

    private void RaiseOrientation() => (isLandscape ? onLandscape : onPortrait).Raise();
}
