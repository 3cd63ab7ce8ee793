using System.Numerics;
using Engine;

namespace Brix;

/// <summary>Shakes of the main camera. One runs at a time; a longer one takes the place of a shorter.</summary>
public sealed partial class CameraPulse
{
    [Flags]
    public enum Option
    {
        /// <summary>Goes on while the game stands still.</summary>
        UnscaledTime = 1,
        /// <summary>Amounts are parts of the picture instead of units of the world.</summary>
        ViewportSpace = 2,
    }

    /// <param name="amountMin">Pushes every offset away from the middle.</param>
    /// <param name="amountCurve">Multiplies the amount over the duration; without keys it stays whole.</param>
    /// <param name="step">Seconds from one offset to the next; 0 jumps in every picture.</param>
    public sealed record Impulse(
        float duration, Vector2 amountMin, Vector2 amount,
        Curve? amountCurve = null, float step = 0, Option option = 0);

    public Impulse[] impulse { get; set; } = [];

    public static bool Shaking
    {
        get => shaking;
        set
        {
            if (value == shaking) return;
            if (value)
            {
                if (!camera.Alive()) camera = Cache.MainCamera;
                if (camera is null) return;
                lastPosition = camera.Transform.Position;
                CameraEvent.AddEvent(Shake, 1);
            }
            else
            {
                CameraEvent.RemoveEvent(Shake);
                current = default;
            }
            shaking = value;
        }
    }

    /// <summary>
    /// Counts: whoever disables shaking must enable it again. Meanwhile the time of a shake stands still.
    /// </summary>
    public static bool DisableShake
    {
        get => disableShake > 0;
        set => disableShake = Math.Max(0, disableShake + (value ? 1 : -1));
    }

    public void Pulse(int index)
    {
        if ((uint)index >= impulse.Length) return;
        Impulse next = impulse[index];
        if (current.Running)
        {
            if (next.duration <= current.time) return;
            Shaking = false;
        }
        Shaking = true;
        if (shaking) current = new(next);
    }

    internal static void Reset()
    {
        camera = null;
        lastPosition = default;
        current = default;
        shaking = false;
        disableShake = 0;
    }
}
