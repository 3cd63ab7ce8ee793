namespace Brix.Host;

/// <summary>A point in time by both clocks of the machine, in seconds.</summary>
internal readonly record struct Moment(long Wall, long Steady)
{
    /// <summary>
    /// The one clock can be set back, the other begins anew with the machine: neither tells too much.
    /// </summary>
    public long Since(Moment earlier) => Math.Max(0, Math.Max(Wall - earlier.Wall, Steady - earlier.Steady));
}
