using Engine;

namespace Brix;

/// <summary>
/// The cameras of the battlefield: the whole diorama, or close to the fight if the player has chosen so.
/// The close one is confined to what the whole one shows.
/// </summary>
public sealed class CameraRig : Component
{
    public const string Whole = "주카메라", Close = "근접카메라";

    /// <summary>For scripts alone: it has all of the field and the sky in its picture.</summary>
    public const string Vista = "전경카메라";

    private const float CloseZoom = 1.45f, StagedZoom = 1.5f, VistaZoom = 1.25f, BroadZoom = 1.2f, AnyDepth = 1000;

    private FieldCamera[] views = [];
    private Cameras cameras = null!;
    private CameraConfiner confiner = null!;
    private int chosen = -1;

    /// <summary>Whether the player has chosen the camera that is close to the fight.</summary>
    public static bool IsClose => Options.Camera == 1;

    /// <summary>
    /// The part of the window that the interface leaves to the fight, in pixels from the lower left corner.
    /// </summary>
    public Func<Rect>? Free { get; set; }

    /// <summary>
    /// While a scene is staged: the part of the window that its frame leaves. Both cameras come close then.
    /// </summary>
    public Func<Rect>? Staged { get; set; }

    /// <summary>What the chosen camera follows.</summary>
    public Transform? Fight { get; set; }

    /// <summary>Whether a script has the cameras; then only a new choice of the player changes them.</summary>
    public Func<bool>? Borrowed { get; set; }

    protected override void OnCreated()
    {
        int seen = BlackboardQ5.Layer.AllMask | Layers.Mask("Default");
        new SceneObject("Camera", Object) { Tag = "MainCamera" }.Add(new Camera { CullingMask = seen });
        views = [View(Whole), View(Close), View(Vista)];
        views[1].Follows = true;
        views[2].Zoom = VistaZoom;
        views[2].KeepsSky = true;
        foreach (FieldCamera view in views[1..]) view.Object.Active = false;
        cameras = Object.Add(new Cameras { cameras = [.. views.Select(view => view.Object.Get<VirtualCamera>()!)] });
        confiner = Object.Add(new CameraConfiner { size = new(AnyDepth) });
    }

    protected override void OnFrame(float delta)
    {
        // A duel is over soon, and is won against somebody whom the player wants to see.
        int wanted = IsClose && WorldScene.Flow is not { IsDuel: true } ? 1 : 0;
        if (wanted != chosen || Borrowed?.Invoke() != true) cameras.Active(chosen = wanted, Fight);
        views[0].Zoom = Staged is not null ? StagedZoom : MainScreen.IsBroad ? BroadZoom : 1;
        views[0].Follows = Staged is not null;
        views[1].Zoom = Staged is not null ? StagedZoom : CloseZoom;
    }

    /// <summary>
    /// The box is as deep as can be: where the view's lower edge meets the ground depends on the window.
    /// </summary>
    protected override void OnLateFrame(float delta)
    {
        if (VirtualCamera.Live?.Object.Get<FieldCamera>() is not { WholeView: { Range: > 0 } whole }) return;
        confiner.center = new((whole.Min + whole.Max) / 2, 0, 0);
        confiner.size = new(whole.Range, 0, AnyDepth);
    }

    private FieldCamera View(string name)
    {
        var view = new SceneObject(name, Object);
        view.Add<VirtualCamera>();
        return view.Add(new FieldCamera
        {
            Middle = Place.Middle,
            Free = () => (Staged ?? Free)?.Invoke() ?? new(0, 0, Screen.Width, Screen.Height),
            HiddenFoot = () => Staged is null ? MainScreen.HiddenFoot : 0,
        });
    }
}
