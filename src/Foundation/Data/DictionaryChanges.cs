/*
 * Writes go straight into the live node, while `origin` notes, per key, either the value found
 * before the first write or the change set of a child that was handed out. `Update` and `Origin`
 * are built from those notes on each read, descending into the child change sets.
 */
namespace Brix;

/// <summary>The change set of a dictionary node, shared by all copies of its tracer.</summary>
internal sealed class DictionaryChanges(DictionaryObject node, DictionaryObject origin, object? before)
    : ChangeSet(before)
{
    // A child asked for after its key was written has no say in the results: the written key is reported whole.
    private Dictionary<string, ChangeSet>? children;

    public override DictionaryObject Node => node;

    public void Set<T>(string key, T value)
    {
        // Must run before the write, since it reads the old value from the node.
        Record(key);
        node[key] = value;
    }

    public void Remove(string key)
    {
        if (!node.ContainsKey(key)) return;
        Record(key);
        node.Remove(key);
    }

    public DictionaryChanges? Dictionary(string key, bool always)
    {
        // Read first: with `always`, the next call may replace what stands there. If the key held
        // 5, `before` keeps the 5.
        object? before = node.ConvertValue<object?>(key, null);
        return node.Dictionary(key, always) is not { } child ? null
            : Kept(key, child) as DictionaryChanges ?? Keep(key, new DictionaryChanges(child, [], before));
    }

    public ListChanges? List(string key, bool always)
    {
        object? before = node.ConvertValue<object?>(key, null);
        return node.List(key, always) is not { } child ? null
            : Kept(key, child) as ListChanges ?? Keep(key, new ListChanges(child, before));
    }

    public override bool IsUpdate
    {
        get
        {
            // A plain entry counts even if the same value was written again; a child counts only
            // once it has changes itself.
            foreach ((_, object? earlier) in origin)
                if (earlier is not ChangeSet { IsUpdate: false }) return true;
            return false;
        }
    }

    public override DictionaryObject Update
    {
        get
        {
            var update = new DictionaryObject();
            foreach ((string key, object? earlier) in origin)
            {
                // A removed key yields null, which `UpdateInChildren` takes as a removal.
                if (earlier is not ChangeSet child) update.Add(key, node.ConvertValue<object?>(key, null));
                else if (child.IsUpdate) update.Add(key, child.Update);
            }
            return update;
        }
    }

    public override DictionaryObject Origin
    {
        get
        {
            var result = new DictionaryObject();
            foreach ((string key, object? earlier) in origin)
            {
                if (earlier is not ChangeSet child) result.Add(key, earlier);
                else if (child.IsUpdate) result.Add(key, child.Origin);
            }
            return result;
        }
    }

    private void Record(string key)
    {
        // Only the first write stores a value: after 1, 2, 3 the entry remains 1.
        if (!origin.TryGetValue(key, out object? earlier)) origin.Add(key, node.ConvertValue<object?>(key, null));
        else if (earlier is ChangeSet child) origin[key] = child.Earlier;
        children?.Remove(key);
    }

    // A child replaced past the tracer is given up like one that was written over.
    private ChangeSet? Kept(string key, object child)
    {
        if (children is null || !children.TryGetValue(key, out ChangeSet? kept)) return null;
        if (kept.Node == child) return kept;
        Record(key);
        return null;
    }

    private T Keep<T>(string key, T child) where T : ChangeSet
    {
        (children ??= [])[key] = child;
        // After a write to the key its plain entry stays, so the child is kept for reuse but not
        // reported separately.
        if (!origin.ContainsKey(key)) origin.Add(key, child);
        return child;
    }
}
