using System.Numerics;
using Brix.Kit;
using Engine;

namespace Brix;

/// <summary>
/// Says what an item is, until the next press or turn of the wheel anywhere, the back key, another size of the window,
/// or half a minute in which nothing moves: above its cell, or below one that has no room above it.
/// </summary>
public sealed partial class ItemTooltip : Component
{
    public const string Address = "Assets/UI/Prefab/ItemTooltip";

    private const float TailHeight = 18, Lasts = 30;
    private readonly (int, int) size = (Screen.Width, Screen.Height);
    private SceneObject? originParent;
    private float unmoved;
    private PathWatch? owned;

    /// <summary>Drawn with its tail on the left.</summary>
    public required SceneObject frame { get; init; }
    public required Image icon { get; init; }
    public required Label _name { get; init; }
    public required TextMargins text { get; init; }

    public void Initialized(Sprite? sprite, string name, string text)
    {
        icon.Sprite = SpriteAtlasLoader.FindSpriteKey(sprite).Length > 0
            ? sprite
            : SpriteAtlasLoader.GetSprite("Icon/Info");
        _name.Text = name;
        this.text.Text = text;
    }

    protected override void OnStarted()
    {
        originParent = Object.Parent;
        // Above the top bar and the popups.
        RectTransform canvas = Cache.LocalCanvas ?? Object.Root.GetBelow<Canvas>()!.Object.Rect!;
        Object.SetParent(canvas.Object, keepWorld: true);
        Transform.LocalRotation = Quaternion.Identity;
        Transform.LocalScale = Vector3.One;

        Rect window = canvas.Rect;
        window = Rect.FromEdges(
            window.X + Look.Space.Edge,
            window.Y + Look.Space.Edge,
            window.XMax - Look.Space.Edge,
            window.YMax - Look.Space.Edge);
        RectTransform rect = Object.Rect!;
        Vector3 at = Transform.LocalPosition;
        // It opens towards the middle, so that the tail can stay on the cell.
        if (at.X > window.Center.X)
        {
            rect.Pivot = new(1 - rect.Pivot.X, rect.Pivot.Y);
            frame.Transform.LocalScale = new(-1, 1, 1);
        }
        Rect own = rect.Rect;
        if (at.Y + own.YMax > window.YMax && originParent?.Rect is { } cell)
        {
            at.Y -= cell.Rect.Height + own.YMax + TailHeight;
            frame.Transform.LocalScale *= new Vector3(1, -1, 1);
            frame.Rect!.AnchoredPosition += new Vector2(0, TailHeight);
        }
        at.X = MathF.Max(MathF.Min(at.X, window.XMax - own.XMax), window.X - own.X);
        at.Y = MathF.Max(MathF.Min(at.Y, window.YMax - own.YMax), window.Y - own.Y);
        Transform.LocalPosition = at;
        Object.Get<CanvasGroup>()?.Alpha = 1;
        BehaviourManager.AddEvent(BehaviourManager.Mode.Frame, Watch);
    }

    protected override void OnDisabled()
    {
        BehaviourManager.RemoveEvent(BehaviourManager.Mode.Frame, Watch);
        owned?.Clear();
        Object.Destroy();
    }

    /// <summary>Ahead of all else in the frame: going back closes the tooltip, and nothing behind it.</summary>
    private void Watch(float delta)
    {
        bool back = Input.BackReleased;
        if (back) Input.TakeBack();
        unmoved = Input.Events.Count > 0 ? 0 : unmoved + Clock.UnscaledDelta;
        if (back || unmoved >= Lasts || Input.Down || Input.Wheel != default || size != (Screen.Width, Screen.Height)
            || originParent is not { Alive: true, ActiveInHierarchy: true }) Object.Active = false;
    }
}
