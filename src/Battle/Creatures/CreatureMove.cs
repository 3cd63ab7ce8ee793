using System.Numerics;

namespace Brix.IdleGame;

/// <summary>A way of moving a creature, for one that doesn't walk with the crowd.</summary>
public interface CreatureMove
{
    float Speed { get; set; }
    float AnimationSpeed { get; set; }
    bool Enable { get; set; }
    bool IsStop { get; set; }
    Vector3 Destination { get; set; }
    Vector3 NextPosition { get; set; }

    void ForceMove(Vector3 movePerSecond, float maxTime, Func<float, float>? onEvaluate);
    void ForceStop();

    void Move(Vector3 position, float speed)
    {
        Enable = true;
        IsStop = false;
        Speed = speed;
        Destination = position;
    }
}
