using Brix.IdleGame;

namespace Brix;

/// <summary>The static state of the battle in one place, so that one test cannot reach the next.</summary>
internal static class BattleState
{
    public static void Reset()
    {
        BlackboardQ5.Reset();
        IdleGame.Timer.Reset();
        BattleHost.Reset();
        Blackboard.Reset();
        Creatures.Reset();
        FieldArea.Reset();
        Joystick.Reset();
        BuffInteract.CreaturesBuffs.Clear();
        Q5.Manager.Reset();
        SkillInteraction.Reset();
        SkillCatalogue.Reset();
        IProjectile.Projectiles.Clear();
    }
}
