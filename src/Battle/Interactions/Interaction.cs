namespace Brix.IdleGame;

/// <summary>
/// Runs formulas between the stats of an acting side and an affected one, and tells the side that changed.
/// A key that begins with "#" is the other side's; one with points is a path, from the data root after a leading point.
/// </summary>
public struct Interaction
{
    [Flags]
    public enum Trigger
    {
        증가 = 1,
        감소 = 2,
        변화 = 4,

        /// <summary>The new value is 0 or less.</summary>
        Zero = 16,
        NotZero = 32,
    }

    private static readonly Dictionary<string, string> names = [];
    private static readonly IComparable zero = 0;

    private Interactor? another;

    public Interactor? Owner { get; set; }

    public readonly CreatureBehaviour? OwnerCreature => Owner?.owner;
    public readonly DictionaryObject? Data => Owner?.data;
    public readonly bool IsValid => Data is not null;
    public readonly IEnumerable<KeyValuePair<string, IComparable?>> Numerics => Data?.Numerics ?? [];

    public static object? GetNumeric(DictionaryObject dictionary, string key, object? def)
    {
        if (!key.Contains('.')) return dictionary.TryGetValue(key, out object? value) ? value ?? def : def;
        return Table.DataFind(key[0] == '.' ? Brix.Data.Root : dictionary, 0, key.ToCachedKeys('.')) ?? def;
    }

    /// <summary>Answers the number that stood there before, or 0.</summary>
    public static IComparable SetNumeric(DictionaryObject dictionary, string key, object? value)
    {
        object? before = GetNumeric(dictionary, key, null);
        DataOperations.SetData(dictionary, key, value);
        return INumerics.KindOf(before) == NumberKind.None ? zero : (IComparable)before!;
    }

    /// <summary>The key without its first character.</summary>
    public static string ToName(string key) => names.TryGetValue(key, out string? name) ? name : names[key] = key[1..];

    /// <summary>The side that a key means; the key loses its "#".</summary>
    public readonly Interactor? GetTargetData(ref string key)
    {
        if (!key.StartsWith('#')) return Owner;
        key = ToName(key);
        return another;
    }

    public readonly object? GetNumeric(string key, object? def) =>
        GetNumeric(Stats(GetTargetData(ref key), key), key, def);

    /// <summary>Runs the formulas among the values in their order, as one hit.</summary>
    public void Action(IEnumerable<object?> operations, Interactor another)
    {
        Blackboard.Interaction.Last.Clear();
        foreach (object? operation in operations) Interact((DataOperation)operation!, another);
        OwnerCreature?.Raise(CreatureTrigger.Interacted);
    }

    public void Action(DataOperation operation, Interactor another) => Action([operation], another);

    public void Interact(DataOperation operation, Interactor another)
    {
        Blackboard.Interaction.Clear();
        this.another = another;
        string key = operation.Name!;
        Interactor? side = GetTargetData(ref key);
        IComparable? to = operation.Expression!.Evaluation(GetNumeric);
        IComparable from = SetNumeric(Stats(side, key), key, to);
        this.another = null;
        if (side!.events is not { Count: > 0 } events) return;

        if (!Blackboard.Interaction.Last.ContainsKey(key))
            Blackboard.Interaction.Last[key] = new(from, to, OwnerCreature, another.owner);

        int order = INumerics.CompareTo(from, to);
        if (order == 0) return;
        Trigger change = Trigger.변화
            | (order < 0 ? Trigger.증가 : Trigger.감소)
            | (INumerics.CompareTo(to, zero) > 0 ? Trigger.NotZero : Trigger.Zero);
        for (int i = 0; i < events.Count; i++)
            if ((events[i].trigger & ~change) == 0 && events[i].property == key) events[i].onAction?.Invoke();
    }

    private static DictionaryObject Stats(Interactor? side, string key) =>
        side?.data
        ?? throw new InvalidOperationException($"\"{key}\" belongs to a side that has no stats. Set them first.");
}
