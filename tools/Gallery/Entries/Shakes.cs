using Brix;
using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Gallery.Entries;

/// <summary>Shakes of the camera over a fight: a blow, a landing that fades, and one measured by the window.</summary>
public sealed class Shakes : IEntry
{
    private static readonly CameraPulse pulse = new()
    {
        impulse =
        [
            new(.3f, default, new(.12f)),
            new(1, new(.02f), new(.4f, .3f), new(new(0, 1), new(1, 0)), .05f),
            new(.6f, default, new(.02f), null, .04f,
                CameraPulse.Option.ViewportSpace | CameraPulse.Option.UnscaledTime),
        ],
    };

    public string Name => "camera_shake";
    public (int Width, int Height) Size => (1080, 1300);

    public void Build(SceneObject canvas)
    {
        FieldFights.Meadow.Build(canvas);
        CameraPulseOwner owner = new SceneObject("Pulse").Add<CameraPulseOwner>(o => o.pulse = pulse);
        Line(16,
            Secondary("타격", () => owner.Pulse(0)).GrowX(),
            Secondary("착지", () => owner.Pulse(1)).GrowX(),
            Secondary("화면", () => owner.Pulse(2)).GrowX(),
            Switch(true, on => owner.EnablePulse = on)).Padded(new(24, 0))
            .Pin(.5f, 1, 0, -24).Width(1080).Height(96).Under(canvas);
        BehaviourManager.Alarm(.3f, () => owner.Pulse(1));
    }
}
