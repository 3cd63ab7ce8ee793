using Brix;
using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Gallery.Entries;

/// <summary>
/// A window with a notch above and a bar below: what is inside the safe area, and what only moves out of the way.
/// </summary>
public sealed class SafeAreas : IEntry
{
    private const float Notch = .06f, Foot = .03f;

    public string Name => "safe_area";

    public void Build(SceneObject canvas)
    {
        Screen.Resize(Screen.Width, Screen.Height,
            new(0, Screen.Height * Foot, Screen.Width, Screen.Height * (1 - Notch - Foot)));
        Layers(
            Box(Look.Clay("coral").Shade).Cover(),
            Box(Look.Color.Night2).Cover().With<SafeArea>(s =>
                s.flags = SafeArea.Flags.SizeTop | SafeArea.Flags.SizeBottom),
            Chip(Icon("gold", 56), Heading("918,204C")).Pin(0, 0, 24, 24).Fitted(height: false).With<SafeArea>(s =>
                s.flags = SafeArea.Flags.PositionTop),
            Primary("시작").Width(600).Pin(.5f, 1, 0, -24).With<SafeArea>(s => s.flags = SafeArea.Flags.PositionBottom))
        .Cover().Under(canvas);
    }
}
