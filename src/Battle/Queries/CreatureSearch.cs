using System.Numerics;

namespace Brix.IdleGame;

/// <summary>
/// The search for the creature nearest to a point or farthest from it. Only a better one is put to the tests.
/// </summary>
internal readonly struct CreatureSearch(Vector3 position)
{
    public CreatureBehaviour? Ignore { get; init; }
    public Func<CreatureBehaviour, bool>? Check { get; init; }

    /// <summary>The radius of a circle around the point that the creature's body must touch.</summary>
    public float? Reach { get; init; }

    public FanCollider.Contains? Fan { get; init; }

    public CreatureBehaviour? Nearest(float range, int layerMask)
    {
        CreatureBehaviour? found = null;
        float best = range * range;
        foreach (CreatureBehaviour creature in Blackboard.Field.GetCreatures(layerMask))
        {
            float distance = Vector3.DistanceSquared(creature.Position, position);
            if (distance < best && Accepts(creature))
            {
                found = creature;
                best = distance;
            }
        }
        return found;
    }

    /// <param name="beyond">The squared distance that it must exceed.</param>
    public CreatureBehaviour? Farthest(float range, int layerMask, float beyond = -1)
    {
        CreatureBehaviour? found = null;
        float best = beyond;
        foreach (CreatureBehaviour creature in Blackboard.Field.GetCreatures(layerMask))
        {
            float distance = Vector3.DistanceSquared(creature.Position, position);
            if (distance > best && distance < range * range && Accepts(creature))
            {
                found = creature;
                best = distance;
            }
        }
        return found;
    }

    private bool Accepts(CreatureBehaviour creature) =>
        creature != Ignore
        && Check?.Invoke(creature) != false
        && (Reach is not { } radius || Collision.Range(position, radius, creature))
        && Fan?.Check(creature) != false;
}
