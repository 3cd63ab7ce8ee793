using System.Numerics;
using Engine;
using MapDesign;

namespace Brix.Match3;

/// <summary>
/// Starts the flight of a collected tile to its counter. The board is not at peace until the flight's view is released.
/// </summary>
public class Goal : Component
{
    private ViewObject obj = null!;

    /// <summary>Seconds before the flight.</summary>
    public float delay { get; set; }

    /// <summary>Above 0, tiles that gather into a booster fly from its cell.</summary>
    public float boosterCombineDelay { get; set; }

    /// <summary>Start and end of the flight.</summary>
    public SceneEvent<Vector3, Vector3> onPlay { get; } = new();

    /// <summary>The board object in flight; -1 for none.</summary>
    public int objectInstanceID { get; private set; } = -1;

    public virtual void Play(Vector3 start, Vector3 to)
    {
        if (delay > 0) Run(OnPlay(delay, start, to));
        else onPlay.Raise(start, to);
    }

    public void Arrived()
    {
        if (objectInstanceID == -1) return;
        Blackboard.GoalArrived(objectInstanceID);
        objectInstanceID = -1;
    }

    protected override void OnCreated()
    {
        obj = this.View();
        obj.onInitialized.Bind(OnInitialized);
    }

    private void OnInitialized()
    {
        BoardObject collected = Blackboard.Current!;
        obj.onReleased.Add(OnRelease);
        objectInstanceID = collected.InstanceID;
        Projectile.ExtraCount(true);

        var from = (Vector3)collected.FieldPosition;
        if (boosterCombineDelay > 0 && collected._Flags.HasFlag(BoardObject.Flags.Combine)
            && collected.Fsm.states.OfType<Fsm.IStateDestroy>()
                .FirstOrDefault() is { combinePivot: not -1 and var pivot })
            from = new(Extentions.ToFieldVector(pivot), 0);
        Play(from, Blackboard.MoveToPosition);
    }

    private IEnumerator<Wait?> OnPlay(float delay, Vector3 from, Vector3 to)
    {
        yield return new Wait.Seconds(delay);
        onPlay.Raise(from, to);
    }

    private void OnRelease()
    {
        Arrived();
        Projectile.ExtraCount(false);
    }
}

/// <summary>A flight that goes on from a tile's own goal to the one that all share.</summary>
public sealed class MatchGoal : Goal
{
    public static Vector3 GoalPosition { get; set; }

    public override void Play(Vector3 start, Vector3 to) => base.Play(to, GoalPosition);
}
