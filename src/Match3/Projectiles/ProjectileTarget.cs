/*
 * Gives ProjectileHoming the flight time, after which its Arrive hits the target.
 */
namespace Brix.Match3;

/// <summary>A homing shot that flies straight.</summary>
public sealed partial class ProjectileTarget : ProjectileHoming
{
    protected override int Aim(DictionaryObject data)
    {
        Vector2Int way = Extentions.ToTilePosition(target) - data.ConvertValue("position", Vector2Int.Zero);
        int speed = data.Int("speed");
        // A speed of 0 leaves only the delay and avoids dividing by zero.
        return data.Int("delay") + (speed == 0 ? 0 : ((Position)way).Magnitude * Timer.FrameCount / speed);
    }
}
