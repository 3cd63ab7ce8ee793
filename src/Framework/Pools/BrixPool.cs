using Engine;

namespace Brix;

/// <summary>
/// Keeps what comes and goes for its next use: a queue of free entries and a way to make more.
/// A released entry is free from the next physics step on, so it is never handed out while its release still runs.
/// </summary>
public class BrixPool<T> : Queue<T> where T : BrixPool<T>.IEntity
{
    /// <summary>Something that can be pooled: it tells when it is released.</summary>
    public interface IEntity
    {
        Action<T>? onReleased { get; set; }
    }

    private readonly Queue<T> released = [];
    private Action<T>? release;
    private Action? freeNext;

    public BrixPool() { }

    public BrixPool(int capacity, Func<T>? onCreate) : base(capacity)
    {
        if (onCreate is not null) Initialize(capacity, onCreate);
    }

    public Func<T>? onCreate { get; private set; }

    /// <summary>Sets how entries are made, and makes the first ones.</summary>
    public void Initialize(int create, Func<T> onCreate)
    {
        this.onCreate = onCreate;
        for (int i = 0; i < create; i++) Enqueue(onCreate());
    }

    /// <summary>Hands out the entry that has been free the longest, or a new one.</summary>
    public virtual T New()
    {
        T? entity;
        do
        {
            if (TryDequeue(out entity)) continue;
            entity = onCreate is null
                ? throw new InvalidOperationException(
                    $"The pool of {typeof(T).Name} is empty and can't make more. Call Initialize first.")
                : onCreate();
        }
        // What was free may have gone with its scene.
        while (entity is Component { Alive: false });
        entity.onReleased = release ??= OnRelease;
        return entity;
    }

    public virtual void OnRelease(T entity)
    {
        entity.onReleased = null;
        released.Enqueue(entity);
        BehaviourManager.FixedOnceUpdate += freeNext ??= FreeNext;
    }

    private void FreeNext() => Enqueue(released.Dequeue());
}
