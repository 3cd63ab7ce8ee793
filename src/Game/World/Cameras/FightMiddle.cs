using System.Numerics;
using Brix.IdleGame;
using Engine;

namespace Brix;

/// <summary>
/// Stands between the outermost of all who fight, for a camera to follow. Between two waves it rests, or the picture
/// would sway all day.
/// </summary>
internal sealed class FightMiddle : Component
{
    private const float RestSeconds = 2.5f;

    private float withoutFoes = RestSeconds;

    protected override void OnFrame(float delta)
    {
        if (Player.Creature is not { } hero) return;
        withoutFoes += delta;
        Vector3 low = hero.Position, high = low;
        foreach (CreatureBehaviour fighter in Blackboard.Field.GetCreatures(TeamLayer.AllLayerMask))
        {
            low = Vector3.Min(low, fighter.Position);
            high = Vector3.Max(high, fighter.Position);
            if (fighter.Team.team != hero.Team.team) withoutFoes = 0;
        }
        if (withoutFoes is 0 or > RestSeconds) Transform.Position = (low + high) / 2;
    }
}
