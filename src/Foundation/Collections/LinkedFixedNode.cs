namespace Brix;

/// <summary>A place in a linked list that knows its successor already, so that its own node may be removed.</summary>
public readonly struct LinkedFixedNode<T>(LinkedListNode<T>? node)
{
    private readonly LinkedListNode<T>? next = node?.Next;

    public LinkedListNode<T>? Current { get; } = node;

    public LinkedFixedNode<T> Next => new(next);
}
