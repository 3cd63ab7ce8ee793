using Engine;

namespace Brix;

/// <summary>
/// What goes with the wheel's turning: its prizes stay upright, and each spoke clicks and flicks the pin.
/// </summary>
internal sealed class RouletteWheel : Component
{
    private const float Flick = 22, SettlesPerSecond = 140;

    private float angle, bent;

    public required SceneObject[] Prizes { get; init; }
    public required SceneObject Pin { get; init; }

    protected override void OnLateFrame(float delta)
    {
        float now = Transform.LocalEulerAngles.Z;
        if (now == angle && bent == 0) return;

        bent = MathF.Max(0, bent - SettlesPerSecond * Clock.UnscaledDelta);
        if (Slot(now) != Slot(angle))
        {
            bent = Flick;
            Audio.Play("tab");
        }
        angle = now;
        Pin.Transform.LocalEulerAngles = new(0, 0, bent);
        foreach (SceneObject prize in Prizes) prize.Transform.LocalEulerAngles = new(0, 0, -now);
    }

    private static int Slot(float angle) => (int)MathF.Floor(angle / RoulettePopup.SlotAngle);
}
