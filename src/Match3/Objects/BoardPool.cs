namespace Brix.Match3;

/// <summary>
/// A pool whose releases cost nothing: a released entry is free from the next board frame on, which the pool tells by
/// the clock's count of frames instead of asking the update pump for every entry.
/// </summary>
public sealed class BoardPool<T>(int create, Func<T> onCreate)
    : BrixPool<T>(create, onCreate) where T : BrixPool<T>.IEntity
{
    // The frames in which the entries at the end of the queue were released; those made in advance have none.
    private readonly Queue<long> releasedIn = new();
    private Action<T>? release;

    public override T New()
    {
        T entity;
        if (Count == 0 || Count == releasedIn.Count && releasedIn.Peek() >= Timer.Steps) entity = onCreate!();
        else
        {
            if (Count == releasedIn.Count) releasedIn.Dequeue();
            entity = Dequeue();
        }
        entity.onReleased = release ??= OnRelease;
        return entity;
    }

    public override void OnRelease(T entity)
    {
        entity.onReleased = null;
        releasedIn.Enqueue(Timer.Steps);
        Enqueue(entity);
    }

    public new void Clear()
    {
        base.Clear();
        releasedIn.Clear();
    }
}
