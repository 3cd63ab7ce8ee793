using Engine;

namespace Brix;

/// <summary>A rule whose answer also changes with time: then it looks again by itself.</summary>
public abstract class TimedNotify : WatchingNotify
{
    private static readonly Wait second = new Wait.RealSeconds(1);

    private Routine? wait;

    public override void End() => StopWaiting();

    /// <summary>Until then it looks at the server's clock once a second. None ends the wait.</summary>
    protected void LookAgainAt(long? time)
    {
        StopWaiting();
        if (Web.Timer.Epoch < time) wait = BehaviourManager.AddCoroutine(Await(time.Value));
    }

    protected void StopWaiting()
    {
        BehaviourManager.RemoveCoroutine(wait);
        wait = null;
    }

    private IEnumerator<Wait?> Await(long time)
    {
        do yield return second;
        while (Web.Timer.Epoch < time);
        wait = null;
        Evaluate();
    }
}
