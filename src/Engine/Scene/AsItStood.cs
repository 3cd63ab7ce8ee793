using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// A list as it stood, to be walked while its members change it.
/// PERF: the copy is borrowed and given back on disposal, so that neither a walk nor a change allocates.
/// </summary>
public readonly ref struct AsItStood<T>
{
    [ThreadStatic]
    private static Stack<List<T>>? spare;

    private readonly List<T>? copy;

    public AsItStood(List<T>? list)
    {
        if (list is not { Count: > 0 }) return;
        copy = (spare ??= []).TryPop(out List<T>? used) ? used : [];
        copy.AddRange(list);
    }

    public Span<T>.Enumerator GetEnumerator() => CollectionsMarshal.AsSpan(copy).GetEnumerator();

    public void Dispose()
    {
        if (copy is null) return;
        copy.Clear();
        spare!.Push(copy);
    }
}
