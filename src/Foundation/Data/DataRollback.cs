namespace Brix;

/// <summary>
/// Takes back every write to tree nodes made since it began, whichever way the write went: through change sets,
/// merges, reads that create their path, or straight into a node.
/// Contents and the order of keys are then exactly as before.
/// </summary>
/// <example><code>
/// using DataRollback rollback = DataRollback.Begin();
/// try { rule.Run(changes); }
/// catch { rollback.Restore(); throw; }
/// </code></example>
/// <remarks>
/// Only writes of the thread that began it count.
/// Rollbacks nest; objects held as values (a <see cref="BitToggle"/>) are not looked into.
/// </remarks>
public sealed class DataRollback : IDisposable
{
    [ThreadStatic] private static DataRollback? current;

    private readonly DataRollback? outer;
    private readonly Stack<Write> writes;
    private readonly int start;

    private DataRollback(DataRollback? outer)
    {
        this.outer = outer;
        writes = outer?.writes ?? new();
        start = writes.Count;
    }

    internal static DataRollback? Current => current;

    public static DataRollback Begin() => current = new(current);

    /// <summary>Puts everything back. Change sets made in between describe a state that is gone: drop them.</summary>
    public void Restore()
    {
        // Strictly backwards: each key then returns to the very place it was taken from.
        while (writes.Count > start)
        {
            Write write = writes.Pop();
            write.Node.TakeBack(write);
        }
    }

    /// <summary>Ends the watch and keeps what was written; an outer rollback can still take it back.</summary>
    public void Dispose()
    {
        if (current != this)
            throw new InvalidOperationException("DataRollback.Dispose: end the rollbacks begun inside this one first.");
        current = outer;
    }

    internal void Remember(INode node, WriteKind kind, string key, object? value = null) =>
        writes.Push(new(node, kind, key, 0, value));

    internal void Remember(INode node, WriteKind kind, int index, object? value = null) =>
        writes.Push(new(node, kind, "", index, value));

    /// <summary>What was done to the node; the write's value is what stood there before.</summary>
    internal enum WriteKind { Set, Add, Remove, ReplaceAll }

    internal readonly record struct Write(INode Node, WriteKind Kind, string Key, int Index, object? Value);

    internal interface INode
    {
        void TakeBack(in Write write);
    }
}
