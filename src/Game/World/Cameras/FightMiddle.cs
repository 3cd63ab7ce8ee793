using System.Numerics;
using Brix.IdleGame;
using Engine;

namespace Brix;

/// <summary>Stands between the outermost of all who fight, for a camera to follow; with the hero while nobody does.</summary>
internal sealed class FightMiddle : Component
{
    protected override void OnFrame(float delta)
    {
        if (Player.Creature is not { } hero) return;
        Vector3 low = hero.Position, high = low;
        foreach (CreatureBehaviour fighter in Blackboard.Field.GetCreatures(TeamLayer.AllLayerMask))
        {
            low = Vector3.Min(low, fighter.Position);
            high = Vector3.Max(high, fighter.Position);
        }
        Transform.Position = (low + high) / 2;
    }
}
