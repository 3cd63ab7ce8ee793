using Brix.IdleGame;

namespace Brix;

/// <summary>Has somebody walk who holds still: his place is moved by others, or the ground below him.</summary>
internal static class Stride
{
    private const float Pace = 1.6f;

    public static void Begin(CreatureBehaviour member) => Set(member, Pace, Clips.Move);

    public static void End(CreatureBehaviour member) => Set(member, 1, Clips.Idle);

    private static void Set(CreatureBehaviour member, float pace, int clip)
    {
        member.Controller.MoveAnimationSpeed = pace;
        if (member.State == BlackboardQ5.State.홀드) member.Controller.Animation(clip);
    }
}
