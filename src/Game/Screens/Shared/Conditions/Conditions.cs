namespace Brix;

/// <summary>Conditions that hold when all of them do. One watch at a time waits for the result to turn.</summary>
public sealed class Conditions(DataCondition[]? conditions)
{
    private readonly DataCondition[] conditions = conditions ?? [];
    private Action<bool>? onResult;
    private bool wanted;

    public bool Result => Array.TrueForAll(conditions, condition => condition.True);

    /// <summary>The conditions among the elements of a table's list, such as a row's "조건".</summary>
    public static Conditions Of(ListReader list) => new([.. list.OfType<DataCondition>()]);

    /// <summary>The text of those alone that don't hold yet.</summary>
    public string Missing => Read(conditions.Where(condition => !condition.True));

    /// <summary>What the player reads: one line for each condition that has a text.</summary>
    public override string ToString() => Read(conditions);

    /// <summary>Calls back once, at the first change of the data after which the result is the wanted one.</summary>
    public void AddOnResult(bool result, Action<bool> onResult)
    {
        RemoveOnResult(true);
        RemoveOnResult(false);
        this.onResult = onResult;
        Listen(Handler(result));
        wanted = result;
    }

    public void RemoveOnResult(bool result)
    {
        if (onResult is null || result != wanted) return;
        onResult = null;
        StopListening(Handler(result));
    }

    /// <summary>Hears every change of the data that a condition tests.</summary>
    public void Listen(Action<object?> listener)
    {
        foreach (DataCondition condition in conditions) DataUpdateEvent.Add(listener, condition.DesData.Keys ?? []);
    }

    public void StopListening(Action<object?> listener)
    {
        foreach (DataCondition condition in conditions) DataUpdateEvent.Remove(listener, condition.DesData.Keys ?? []);
    }

    private static string Read(IEnumerable<DataCondition> conditions) =>
        string.Join('\n', conditions.Select(Extention.ToDisplay).Where(text => text.Length > 0));

    private Action<object?> Handler(bool result) => result ? OnCheckTrue : OnCheckFalse;

    private void OnCheckTrue(object? value)
    {
        if (Result) OnResult(true, OnCheckTrue);
    }

    private void OnCheckFalse(object? value)
    {
        if (!Result) OnResult(false, OnCheckFalse);
    }

    private void OnResult(bool result, Action<object?> handler)
    {
        if (onResult is not { } callback || result != wanted) return;
        StopListening(handler);
        // Forgotten first, so that the callback may start the next watch.
        onResult = null;
        callback(result);
    }
}
