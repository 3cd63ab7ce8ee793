using Engine;

namespace Brix;

/// <summary>Keeps a part exactly on a control that stands elsewhere, wherever the window's shape moves that.</summary>
internal sealed class StaysOn : Component
{
    public RectTransform? Target { get; set; }

    protected override void OnLateFrame(float delta)
    {
        if (Target is not { Object.Alive: true } target) return;
        RectTransform own = Object.Rect!;
        own.Pivot = target.Pivot;
        own.SizeDelta = target.Rect.Size;
        Transform.Position = target.Object.Transform.Position;
    }
}
