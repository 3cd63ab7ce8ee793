using Engine;

namespace Brix;

/// <summary>Lets events of a scene shake the camera.</summary>
public class CameraPulseOwner : Component
{
    public CameraPulse? pulse { get; set; }

    /// <summary>Switched off by several, shaking comes back with the last of them.</summary>
    public bool EnablePulse
    {
        get => !CameraPulse.DisableShake;
        set => CameraPulse.DisableShake = !value;
    }

    public void Pulse(int index) => pulse?.Pulse(index);
}
