using Engine;

namespace Brix;

/// <summary>
/// Tells whether a list of conditions in the tables holds and how it reads, and again when data or language change.
/// A key "{Name}" in the list's path stands for the name of the object.
/// </summary>
public sealed class ConditionsBehaviour : Component
{
    private DataReference path;
    private Conditions conditions = new(null);
    private Conditions? heard;
    private Setup? setup;
    private bool lastCondition;

    public enum When { StartAndEnable, Enable, Manual }

    [Flags]
    public enum Flag { 데이터_변경감지 = 1, 언어_변경감지 = 2, 결과_부정 = 16 }

    public enum Event { Off, On }

    public readonly record struct ConditionEvent(Event type, SceneEvent? onCondition);

    public When result { get; set; }
    public Flag flag { get; set; } = Flag.데이터_변경감지 | Flag.언어_변경감지;

    /// <summary>
    /// Where the list is found. Without a path, the conditions are those handed in through <see cref="Conditions"/>.
    /// </summary>
    public DataReference _conditions { get => path; set => path = value; }
    public SceneEvent<string> onConditionText { get; } = new();

    /// <summary>The text of what is still missing, which gets shorter with each condition that comes true.</summary>
    public SceneEvent<string> onMissing { get; } = new();
    public SceneEvent<bool> onCondition { get; } = new();
    public List<ConditionEvent> conditionEvents { get; init; } = [];

    public Conditions Conditions
    {
        get => conditions;
        set
        {
            if (result == When.Enable) Dispose();
            conditions = value;
            UpdatedConditions();
        }
    }

    public void Result()
    {
        path.Replace("{Name}", Object.Name);
        if (!path.IsEmpty) conditions = Conditions.Of(path.Get<ListObject?>(null));
        UpdatedConditions();
    }

    public void UpdatedConditions()
    {
        StopListening();
        if (onConditionText.HasBound) onConditionText.Raise(conditions.ToString());
        TellMissing();
        OnCondition(conditions.Result);
        // An answer may have switched this very object off.
        if (!EnabledInHierarchy) return;
        if (flag.HasFlag(Flag.데이터_변경감지)) (heard = conditions).Listen(OnUpdated);
        if (!flag.HasFlag(Flag.언어_변경감지)) return;
        setup = Setup.Instance;
        setup?.onChangeLanaguage += OnChangedLanaguage;
    }

    public void OnCondition(bool condition)
    {
        lastCondition = condition;
        bool told = condition != flag.HasFlag(Flag.결과_부정);
        onCondition.Raise(told);
        conditionEvents.Find(e => e.onCondition is not null
            && e.type == (told ? Event.On : Event.Off)).onCondition?.Raise();
    }

    public void OnUpdated(object? value)
    {
        TellMissing();
        if (conditions.Result != lastCondition) OnCondition(!lastCondition);
    }

    public void OnChangedLanaguage()
    {
        onConditionText.Raise(conditions.ToString());
        TellMissing();
    }

    public void Dispose()
    {
        StopListening();
        path.Restore();
    }

    /// <summary>
    /// Looks at the conditions now and at every later enabling, under another name of the object when one is given.
    /// </summary>
    public void Restart(string? name = null)
    {
        if (!string.IsNullOrEmpty(name)) Object.Name = name;
        Enabled = false;
        result = When.Enable;
        Enabled = true;
    }

    protected override void OnStarted()
    {
        if (result != When.StartAndEnable) return;
        result = When.Enable;
        Result();
    }

    protected override void OnEnabled()
    {
        if (result == When.Enable) Result();
    }

    protected override void OnDisabled() => Dispose();

    private void TellMissing()
    {
        if (onMissing.HasBound) onMissing.Raise(conditions.Missing);
    }

    private void StopListening()
    {
        heard?.StopListening(OnUpdated);
        setup?.onChangeLanaguage -= OnChangedLanaguage;
        heard = null;
        setup = null;
    }
}
