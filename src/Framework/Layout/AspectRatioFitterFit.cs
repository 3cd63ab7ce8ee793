using System.Numerics;
using Engine;

namespace Brix;

/// <summary>Keeps a picture's proportions and lets it cover its parent.</summary>
public sealed class AspectRatioFitterFit : AspectFitter
{
    private Vector2? sizeDelta;

    /// <summary>Takes the proportions from the picture.</summary>
    public bool autoRatio { get; set; }
    public bool restoreOnDisable { get; set; }

    /// <summary>The texture that the element shows.</summary>
    public Texture? Texture2D => Object.Get<Image>()?.Sprite?.Texture ?? Object.Get<RawImage>()?.Texture;

    public void AutoRatio()
    {
        // A sprite is a part of its texture.
        if (Object.Get<Image>()?.Sprite is { } sprite) Ratio = sprite.Size.X / sprite.Size.Y;
        else if (Texture2D is { } texture) Ratio = (float)texture.Width / texture.Height;
    }

    /// <summary>Enlarges the element where it leaves a gap in its parent.</summary>
    public void Fit()
    {
        if (Mode == AspectMode.None || Object.Parent?.Rect is not { } parent) return;
        RectTransform rect = Object.Rect!;
        Vector2 size = rect.Rect.Size, room = parent.Rect.Size;
        int axis = Mode == AspectMode.HeightControlsWidth ? 0 : 1;
        if (!(size[axis] < room[axis]) || size[axis] <= 0) return;
        rect.SetSize(1 - axis, size[1 - axis] * room[axis] / size[axis]);
        if (Mode is AspectMode.HeightControlsWidth or AspectMode.WidthControlsHeight) base.Apply();
    }

    protected override void Apply()
    {
        if (autoRatio) AutoRatio();
        base.Apply();
        Fit();
    }

    protected override void OnStarted() => sizeDelta = Object.Rect!.SizeDelta;

    protected override void OnDisabled()
    {
        if (restoreOnDisable && sizeDelta is { } made) Object.Rect!.SizeDelta = made;
    }
}
