using System.Numerics;
using Brix.IdleGame;
using Engine;

namespace Brix;

/// <summary>
/// Stands between the outermost of all who fight, or who play in a scene, for a camera to follow. Between two waves it
/// rests, or the picture would sway all day. For the close camera it stays near the hero, who would leave the picture.
/// </summary>
internal sealed class FightMiddle : Component
{
    private const float RestSeconds = 2.5f, FromHero = 2.8f;

    private float withoutFoes = RestSeconds;

    protected override void OnFrame(float delta)
    {
        if (Player.Creature is not { } hero) return;
        if (Scenario.Instance is { Cutscene: true })
        {
            Vector3[] actors = [hero.Position, .. SceneCreature.All.Select(actor => actor.Position)];
            Transform.Position = (actors.Aggregate(Vector3.Min) + actors.Aggregate(Vector3.Max)) / 2;
            return;
        }
        withoutFoes += delta;
        Vector3 low = hero.Position, high = low;
        foreach (CreatureBehaviour fighter in Blackboard.Field.GetCreatures(TeamLayer.AllLayerMask))
        {
            low = Vector3.Min(low, fighter.Position);
            high = Vector3.Max(high, fighter.Position);
            if (fighter.Team.team != hero.Team.team) withoutFoes = 0;
        }
        Vector3 middle = withoutFoes is 0 or > RestSeconds ? (low + high) / 2 : Transform.Position;
        if (CameraRig.IsClose)
            middle.X = Math.Clamp(middle.X, hero.Position.X - FromHero, hero.Position.X + FromHero);
        Transform.Position = middle;
    }
}
