using Engine;

namespace Brix;

/// <summary>Lights from a time of the server's clock on. Until then it looks at the clock once a second.</summary>
public abstract class NotifyAtTime : WatchingNotify
{
    private static readonly Wait second = new Wait.RealSeconds(1);

    private Routine? wait;

    /// <summary>None while there is nothing to wait for.</summary>
    protected abstract long? DueAt { get; }

    public override void End() => StopWaiting();

    protected override void Evaluate()
    {
        StopWaiting();
        long? due = DueAt;
        IsBroadcast = Web.Timer.Epoch >= due;
        if (Web.Timer.Epoch < due) wait = BehaviourManager.AddCoroutine(Await());
    }

    protected void StopWaiting()
    {
        BehaviourManager.RemoveCoroutine(wait);
        wait = null;
    }

    private IEnumerator<Wait?> Await()
    {
        do yield return second;
        while (Web.Timer.Epoch < DueAt);
        wait = null;
        Evaluate();
    }
}
