using Engine;

namespace Brix;

/// <summary>Pools clones of one template that sits in a scene, and knows which of them are in use.</summary>
public class SceneObjectPool : BrixPool<BrixObject>, IDisposable
{
    private readonly SceneObject template;
    private readonly SceneObject? parent;
    private readonly List<BrixObject> objects;

    public SceneObjectPool(BrixObject template, int capacity)
    {
        this.template = template.Object;
        // Clones of a template outside of every scene go to the roots of the active one.
        parent = this.template.ScenePath.Length > 0 ? this.template.Parent : null;
        this.template.Active = false;
        objects = new(capacity);
        Initialize(capacity, Make);
    }

    /// <summary>In the order in which they were handed out.</summary>
    public IReadOnlyList<BrixObject> ActiveObjects => objects;

    public override BrixObject New()
    {
        BrixObject clone = base.New();
        clone.Object.Active = true;
        clone.Initialize();
        objects.Add(clone);
        return clone;
    }

    public override void OnRelease(BrixObject entity)
    {
        objects.Remove(entity);
        entity.SetParent(parent.OrNull(), false);
        if (entity.Alive) entity.Object.Active = false;
        base.OnRelease(entity);
    }

    public void ReleaseAll()
    {
        if (BehaviourManager.ApplicationQuit) return;
        for (int i = objects.Count - 1; i >= 0; i--)
        {
            if (i >= objects.Count) continue;
            if (objects[i].Alive) objects[i].Release();
            else objects.RemoveAt(i);
        }
    }

    /// <summary>Releases all clones and destroys those that were free before.</summary>
    public void Dispose()
    {
        ReleaseAll();
        foreach (BrixObject free in this) free.cacheGo?.Destroy();
        Clear();
        GC.SuppressFinalize(this);
    }

    private BrixObject Make()
    {
        BrixObject clone = template.Clone(parent.OrNull()).Get<BrixObject>()!;
        clone.SetPool(this);
        return clone;
    }
}
