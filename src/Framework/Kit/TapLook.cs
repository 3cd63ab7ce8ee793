using Engine;

namespace Brix.Kit;

/// <summary>Darkens a flat part while it is pressed, and pales its sign while it is off.</summary>
public sealed class TapLook : Component, ISelectLook
{
    private static readonly Color Pressed = new(.82f, .82f, .82f);

    private static readonly Color Off = Color.White.WithAlpha(.35f);

    public Image? Sign { get; set; }

    public void Show(SelectState state)
    {
        Sign?.Shade = state == SelectState.Disabled ? Off : Color.White;
        if (Object.Get<Image>() is { } image) image.Shade = state == SelectState.Pressed ? Pressed : Color.White;
    }
}
