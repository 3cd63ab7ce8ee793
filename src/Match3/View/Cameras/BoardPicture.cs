using System.Numerics;
using Engine;

namespace Brix.Match3;

/// <summary>
/// The board as an element of the interface: shows what the board's camera sees in the <see cref="RawImage"/> of its
/// object, and hands the pointer on to the <see cref="Controller"/>.
/// </summary>
public sealed class BoardPicture : Component, IPointerDown, IPointerUp
{
    private RawImage image = null!;
    private RenderTarget? target;

    public static BoardPicture? Instance { get; private set; }

    /// <summary>The picture has been pressed, whether input is taken or not.</summary>
    public SceneEvent onPressed { get; } = new();

    /// <summary>Where a point of the window lies in the picture, 0 to 1 from the lower left corner.</summary>
    public Vector2 PartAt(Vector2 window) =>
        ((HitTest.ToElement(Object, window) ?? default) - image.Area.Position) / image.Area.Size;

    /// <summary>A point of the board in the element's own coordinates.</summary>
    public Vector2 ToElement(Vector3 board)
    {
        Vector3 seen = BoardCamera.Main?.WorldToScreen(board) ?? default;
        return image.Area.Position + new Vector2(seen.X, seen.Y) / BoardCamera.ScreenSize * image.Area.Size;
    }

    /// <summary>A point of the board in the window.</summary>
    public Vector2 ToWindow(Vector3 board) =>
        Object.GetUp<Canvas>()!.ToScreen(Transform.ToWorld(new(ToElement(board), 0)));

    public void OnPointerDown(PointerEvent pointer)
    {
        onPressed.Raise();
        Controller.Instance?.OnPointerDown(pointer);
    }

    public void OnPointerUp(PointerEvent pointer) => Controller.Instance?.OnPointerUp(pointer);

    /// <summary>The texture to draw into, with as many pixels as the picture has in the window.</summary>
    internal RenderTarget FitTarget() => target = image.Fitting(target, "gem board");

    protected override void OnCreated() => image = Object.Get<RawImage>()!;

    protected override void OnEnabled()
    {
        Instance = this;
        BehaviourManager.AddEvent(BehaviourManager.Mode.BeginRender, Render);
    }

    protected override void OnDisabled()
    {
        if (Instance == this) Instance = null;
        BehaviourManager.RemoveEvent(BehaviourManager.Mode.BeginRender, Render);
        target?.Dispose();
        image.Texture = target = null;
    }

    // The camera stays disabled: an enabled one would get the place's post-processing, and could become the main one.
    private void Render(float delta)
    {
        Camera? camera = Field.Exists ? BoardCamera.Main : null;
        image.Shade = camera is null ? Color.Clear : Color.White;
        if (camera is null) return;
        image.Texture = camera.Target = FitTarget();
        camera.RenderNow();
    }
}
