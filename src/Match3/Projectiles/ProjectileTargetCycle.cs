using System.Numerics;

namespace Brix.Match3;

/// <summary>A homing shot that first flies a loop and then leaves it straight towards its target.</summary>
public sealed partial class ProjectileTargetCycle : ProjectileHoming
{
    private Path path;
    private int cur;

    /// <summary>Counts a second.</summary>
    public int speed { get; private set; }

    /// <summary>The share of the flight that is done, once a frame.</summary>
    public event Action<float>? onMove;

    /// <summary>Where the shot is, and which way it flies, at a share of its flight.</summary>
    public void GetPosition(float t, out Vector3 position, out Vector3 forward)
    {
        (Vector2 point, Vector2 way) = path.Get(t);
        position = new(point, 0);
        forward = new(way, 0);
    }

    protected override int Aim(DictionaryObject data)
    {
        Vector2 start = (Vector2)data.ConvertValue("position", position);
        float rotation = Position.PositionToFloat(data.Int("rotation")),
            radius = Position.PositionToFloat(data.Int("radius"));
        path = new(start, Path.Rotate(Vector2.UnitY, rotation), radius, Extentions.ToFieldVector(target));
        speed = data.Int("speed");
        cur = 0;
        UpdateAction = Move;
        return speed == 0 ? 0 : Position.FloatToPosition(path.distance) * Timer.FrameCount / speed;
    }

    protected override void OnRelease()
    {
        onMove = null;
        base.OnRelease();
    }

    private void Move() => onMove?.Invoke(Math.Min((float)++cur / frame, 1));
}
