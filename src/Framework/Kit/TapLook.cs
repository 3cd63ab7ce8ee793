using Engine;

namespace Brix.Kit;

/// <summary>Darkens a flat part while it is pressed.</summary>
public sealed class TapLook : Component, ISelectLook
{
    private static readonly Color Pressed = new(.82f, .82f, .82f);

    public void Show(SelectState state)
    {
        if (Object.Get<Image>() is { } image) image.Shade = state == SelectState.Pressed ? Pressed : Color.White;
    }
}
