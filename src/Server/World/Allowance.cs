namespace Brix.Host;

/// <summary>How often something may be done: so many times at once, then so many a second.</summary>
internal sealed class Allowance(double atOnce, double perSecond)
{
    private double used;
    private TimeSpan last;

    public bool Take(TimeSpan now)
    {
        used = Math.Max(0, used - (now - last).TotalSeconds * perSecond);
        last = now;
        if (used + 1 > atOnce) return false;
        used++;
        return true;
    }
}
