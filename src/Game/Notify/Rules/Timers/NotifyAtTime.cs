namespace Brix;

/// <summary>Lights from a time of the server's clock on.</summary>
public abstract class NotifyAtTime : TimedNotify
{
    /// <summary>None while there is nothing to wait for.</summary>
    protected abstract long? DueAt { get; }

    protected override void Evaluate()
    {
        long? due = DueAt;
        IsBroadcast = Web.Timer.Epoch >= due;
        LookAgainAt(due);
    }
}
