using System.Collections;

namespace Engine;

/// <summary>
/// An iterator of waits run through together with those that it yields, as if their lines stood in it: a nested one
/// begins and ends without a wait of its own, and its fault is thrown here.
/// </summary>
public sealed class RoutineSteps(IEnumerator<Wait?> steps) : IEnumerator<Wait?>
{
    private readonly Stack<IEnumerator<Wait?>> open = new([steps]);

    public Wait? Current { get; private set; }
    object? IEnumerator.Current => Current;

    public bool MoveNext()
    {
        while (open.TryPeek(out IEnumerator<Wait?>? inner))
        {
            if (!inner.MoveNext())
            {
                open.Pop().Dispose();
                continue;
            }
            Current = inner.Current;
            if (Current is not Wait.Nested nested) return true;
            open.Push(nested.Steps);
        }
        return false;
    }

    public void Reset() => throw new NotSupportedException("A routine runs once: make its iterator anew.");

    /// <summary>Puts away what is still under way, from the inside out.</summary>
    public void Dispose()
    {
        if (!open.TryPop(out IEnumerator<Wait?>? inner)) return;
        try { inner.Dispose(); }
        finally { Dispose(); }
    }
}
