namespace Brix.UI;

/// <summary>
/// The work of the farm or the training hall: paid for, waited for, collected, and allowed only so often.
/// </summary>
/// <param name="End">When the pending one is done; 0 while there is none.</param>
public readonly record struct Job(Cost Cost, long Made, long Limit, long Seconds, long End)
{
    public bool IsPending => End > 0;
    public bool IsRunning => End > Web.Timer.Epoch;
    public bool IsUsedUp => Made >= Limit;
    public bool CanStart => !IsPending && !IsUsedUp && Cost.IsHeld;
}
