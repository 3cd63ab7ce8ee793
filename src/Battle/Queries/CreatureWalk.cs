using System.Collections;
using System.Numerics;

namespace Brix.IdleGame;

/// <summary>
/// Walks the creatures of some teams on the field, each team from its last to its first, so the one just met may leave.
/// PERF: its own enumerator, for every creature looks for a target in every step.
/// </summary>
public struct CreatureWalk(int layerMask, Vector3 position, float range)
    : IEnumerable<CreatureBehaviour>, IEnumerator<CreatureBehaviour>
{
    private int team, index = int.MaxValue;

    public CreatureBehaviour Current { get; private set; } = null!;

    readonly object IEnumerator.Current => Current;

    public readonly CreatureWalk GetEnumerator() => this;

    public bool MoveNext()
    {
        for (; team < Blackboard.Field.LayerMaskCreatures.Count; team++, index = int.MaxValue)
        {
            (int layer, List<CreatureBehaviour> members) = Blackboard.Field.LayerMaskCreatures.GetAt(team);
            if ((layer & layerMask) == 0) continue;
            for (index = Math.Min(index, members.Count) - 1; index >= 0; index--)
            {
                Current = members[index];
                if (float.IsPositiveInfinity(range)
                    || Vector3.DistanceSquared(Current.Position, position) < range * range)
                    return true;
            }
        }
        return false;
    }

    public void Reset()
    {
        team = 0;
        index = int.MaxValue;
    }

    public readonly void Dispose() { }

    readonly IEnumerator<CreatureBehaviour> IEnumerable<CreatureBehaviour>.GetEnumerator() => this;

    readonly IEnumerator IEnumerable.GetEnumerator() => this;
}
