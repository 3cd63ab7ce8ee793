using Engine;

namespace Brix;

/// <summary>
/// Groups of conditions on the data tree.
/// Each tells whether it holds when the object is enabled, and as wanted whenever that changes.
/// </summary>
public sealed partial class DataConditions : Component
{
    private bool started;

    public new enum Run
    {
        /// <summary>Only when asked.</summary>
        Off,
        WhenEnabled,
        /// <summary>At the start, and whenever it is enabled after it.</summary>
        OnStartAfterEnable,
    }

    public Run result { get; set; } = Run.OnStartAfterEnable;
    public List<Condition> conditions { get; init; } = [];
    public IReadOnlyList<Condition> Conditions => conditions;

    /// <summary>Looks at all groups anew, under another name of the object when one is given.</summary>
    public void Restart(string? name = null)
    {
        if (!string.IsNullOrEmpty(name)) Object.Name = name;
        if (started) Enabled = false;
        Enabled = true;
    }

    /// <summary>Lets one group tell once whether it holds.</summary>
    public void Result(int index)
    {
        conditions[index].Enable(Object.Name);
        conditions[index].Disable();
    }

    protected override void OnStarted()
    {
        if (result != Run.Off) EnableAll();
        started = true;
    }

    protected override void OnEnabled()
    {
        if (result == Run.WhenEnabled || result == Run.OnStartAfterEnable && started) EnableAll();
    }

    protected override void OnDisabled()
    {
        foreach (Condition group in conditions) group.Disable();
    }

    private void EnableAll()
    {
        // A group's event may switch the object off; those after it would then listen for ever.
        for (int i = 0; i < conditions.Count && EnabledInHierarchy; i++) conditions[i].Enable(Object.Name);
    }
}
