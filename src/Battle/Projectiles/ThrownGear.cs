using Engine;

namespace Brix.IdleGame;

/// <summary>Shows a piece of gear in flight: it faces the camera and spins.</summary>
internal sealed class ThrownGear : Component
{
    private const float DegreesPerSecond = -900, Enlarged = 1.7f;

    private Transform spinning = null!;

    /// <summary>The renderer that is to be given the piece's picture.</summary>
    public static SpriteRenderer AddTo(SceneObject carrier)
    {
        var upright = new SceneObject("Gear", carrier);
        var picture = new SceneObject("Picture", upright);
        upright.Transform.LocalScale = new(1, PictureSpace.PixelsPerUnit / PictureSpace.PixelsPerHeight, 1);
        upright.Add<ThrownGear>(gear => gear.spinning = picture.Transform);
        float pixelsPerUnit = PictureSpace.PixelsPerUnit / (Q5.Manager.Instance.FigureScale * Enlarged);
        return picture.Add<SpriteRenderer>(renderer =>
        {
            renderer.PixelsPerUnit = pixelsPerUnit;
            renderer.SortingOrder = 1;
        });
    }

    protected override void OnCreated() => Transform.TurnsWithParent = false;

    protected override void OnLateFrame(float delta) =>
        spinning.LocalEulerAngles = new(0, 0, (float)(Clock.Time * DegreesPerSecond % 360));
}
