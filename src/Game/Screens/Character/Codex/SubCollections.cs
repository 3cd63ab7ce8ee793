using Engine;

namespace Brix;

/// <summary>The collections behind one tab of the codex.</summary>
public sealed class SubCollections : Component
{
    /// <summary>The blueprint of the rows, which is none of them.</summary>
    public required ItemCollection itemObj { get; init; }
    public List<ItemCollection> items { get; } = [];

    public void SetAdd(int group, string key)
    {
        SceneObject row = itemObj.Object.Clone(itemObj.Object.Parent);
        row.Name = key;
        row.Active = true;
        items.Add(row.Get<ItemCollection>()!);
        items[^1].SetData(group, key);
    }

    /// <summary>Draws all rows again, whichever has changed.</summary>
    public void SetData(int group, string key)
    {
        foreach (ItemCollection row in items) row.SetData();
    }

    protected override void OnStarted() => itemObj.Object.Active = false;
}
