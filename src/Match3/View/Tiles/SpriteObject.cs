using System.Numerics;
using Engine;

namespace MapDesign;

/// <summary>
/// A sprite of several parts. It belongs to one tile view or effect at a time, and is released with it.
/// </summary>
public sealed class SpriteObject : Component
{
    private Vector3 initScale = Vector3.One;

    /// <summary>The part that carries the tile's sprite; the first there is, unless another is named.</summary>
    public SpriteRenderer? mainSprite { get => field ??= Object.GetBelow<SpriteRenderer>(inactive: true); set; }

    public SceneEvent onShow { get; } = new();
    public SceneEvent onHide { get; } = new();
    public ViewObject _object { get; private set; } = null!;

    public bool Show
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            (value ? onShow : onHide).Raise();
        }
    } = true;

    /// <summary>Shows one of a template until it or its owner is released.</summary>
    internal static SpriteObject Spawn(
        SceneObject template, SceneObject parent, ViewObject owner, Action? released = null)
    {
        ViewObject view = template.DequeuePool(parent, Vector3.Zero, -1);
        owner.onReleased.Add(view.Release);
        view.onReleased.Add(() =>
        {
            owner.onReleased.Remove(view.Release);
            released?.Invoke();
        });
        SpriteObject sprite = view.Object.Get<SpriteObject>()!;
        sprite.Show = true;
        return sprite;
    }

    protected override void OnCreated()
    {
        _object = this.View();
        initScale = Transform.LocalScale;
        _object.onInitialized.Bind(OnInitialized);
    }

    private void OnInitialized()
    {
        Transform.LocalScale = initScale;
        _object.onReleased.Add(OnReleased);
    }

    private void OnReleased()
    {
        Transform.LocalRotation = Quaternion.Identity;
        Show = false;
    }
}
