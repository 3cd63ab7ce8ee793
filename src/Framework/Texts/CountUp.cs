using System.Globalization;
using Brix.Kit;
using Engine;

namespace Brix;

/// <summary>Lets the number of its label count to a new value instead of jumping there.</summary>
public sealed class CountUp : Component
{
    private Change change;
    private IComparable? before, goal;
    private Label? label;

    /// <summary>How the number, shortened by its unit, stands in the text.</summary>
    public string Format { get; set; } = "{0:N0}";

    /// <summary>A number of any kind.</summary>
    public IComparable? Value
    {
        get;
        set
        {
            if (Equals(value, field)) return;
            field = value;
            if (!Held) Count();
        }
    }

    /// <summary>While it is, the text keeps its number; afterwards it counts to what the value has become.</summary>
    public bool Held
    {
        get;
        set
        {
            field = value;
            if (value)
            {
                // The value may have come just before.
                goal = Shown;
                change.Rest();
            }
            else if (!Equals(goal, Value)) Count();
        }
    }

    private IComparable? Shown => change.Share < 1 ? INumerics.Lerp(before, goal, change.Share) : goal;

    protected override void OnEnabled()
    {
        change.Rest();
        Write();
    }

    protected override void OnLateFrame(float delta)
    {
        if (change.Go(Look.Motion.CountUp)) Write();
    }

    private void Count()
    {
        (before, goal) = (Shown, Value);
        change.Begin();
        Write();
    }

    private void Write()
    {
        label ??= Object.Get<Label>()
            ?? throw new InvalidOperationException(
                $"{this} has no text to count in. Add it to an object with a Label.");
        label.Text = string.Format(CultureInfo.CurrentCulture, Format, NumberUnit.FromNumeric(Shown));
    }
}
