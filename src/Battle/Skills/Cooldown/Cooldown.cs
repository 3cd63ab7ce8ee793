using Engine;
using static Brix.BlackboardQ5.Property;

namespace Brix.IdleGame;

/// <summary>The wait between two uses of a skill. It is kept in the skill's own values and counts game time.</summary>
internal readonly struct Cooldown(DictionaryObject properties)
{
    public float Interval => properties.Float(인터벌);
    public bool IsOver => Interval <= Waited;

    /// <summary>1 right after a use, 0 once it is over.</summary>
    public float Left => Interval > 0 ? 1 - (float)Math.Clamp(Waited / Interval, 0, 1) : 0;

    // A double: after a week a float would count in sixteenths of a second.
    private double Waited => Clock.Time - properties.Double(스킬시간);

    public void Begin() => properties[스킬시간] = Clock.Time;
    public void End() => properties[스킬시간] = -(double)Interval;
}
