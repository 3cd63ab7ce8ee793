using System.Numerics;

namespace Brix;

/// <summary>What a script waits for. A condition that has held once is done with.</summary>
public sealed class SceneConditions
{
    private readonly List<Func<bool>> conditions = [];

    /// <summary>Runs when nobody waits any longer: listeners are taken back here.</summary>
    public event Action? Over;

    public void Add(Func<bool> holds) => conditions.Add(holds);

    /// <summary>Calls back when all have held, now or at the end of a frame, or else when the run ends.</summary>
    /// <param name="key">A later wait with the same key takes this one's place.</param>
    /// <param name="replaced">Called instead in that case.</param>
    /// <returns>Whether there is anything to wait for.</returns>
    public bool Await(string key, Action reached, Action? replaced)
    {
        if (Check())
        {
            Finish(reached);
            return false;
        }
        bool held = false;
        SceneCreature.AddUpdate(key, EachFrame, runEnded => Finish(held || runEnded ? reached : replaced));
        return true;

        void EachFrame(float _)
        {
            held = Check();
            if (held) SceneCreature.RemoveUpdate(key);
        }
    }

    /// <summary>
    /// Takes [first creature, second creature, "&lt;" or "&gt;", distance]. Nothing unless both are there.
    /// </summary>
    public void CheckDistance(ListObject item)
    {
        if (SceneCreature.Find(item.String(0, "")) is not { } first) return;
        if (SceneCreature.Find(item.String(1, "")) is not { } second) return;
        int sign = item.String(2, "") == "<" ? -1 : 1;
        float distance = item.Float(3);
        Add(() => Vector3.DistanceSquared(first.Position, second.Position).CompareTo(distance * distance) == sign);
    }

    private bool Check()
    {
        conditions.RemoveAll(holds => holds());
        return conditions.Count == 0;
    }

    private void Finish(Action? then)
    {
        then?.Invoke();
        Over?.Invoke();
    }
}
