using Brix.IdleGame;
using Brix.UI;
using Engine;

namespace Brix;

/// <summary>Two healers alone can't end a duel, so its time is up at once, and nobody has to wait for that.</summary>
internal sealed class Standoff : Component
{
    /// <summary>Time enough for one of them to bring her hero back.</summary>
    public const float Seconds = 5;

    private float lasted;

    public static bool OnlyHealersStand
    {
        get
        {
            int healers = 0;
            foreach (CreatureBehaviour creature in Blackboard.Field.GetCreatures(-1))
            {
                if (creature.Controller is not HealerController) return false;
                healers++;
            }
            return healers > 1;
        }
    }

    protected override void OnFrame(float delta)
    {
        lasted = VS.Instance is { OnField: true } && OnlyHealersStand ? lasted + delta : 0;
        if (lasted > Seconds) Game.Instance!.Timeout();
    }
}
