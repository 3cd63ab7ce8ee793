using Brix.Core;
using Brix.Server;
using Engine;

namespace Brix;

/// <summary>Lists the artifacts that went up when all were tried at once.</summary>
public sealed class ArtifactsSuccessAll : Component
{
    private InventoryItem[] items = [];

    public required InventoryItem item { get; init; }

    /// <param name="indexs">The artifacts' places in their part of the inventory.</param>
    public void Show(ListReader indexs)
    {
        Object.Active = true;
        items = item.InstantiateSceneObjects(indexs.Count, array: items);
        for (int i = 0; i < items.Length; i++)
        {
            items[i].Object.Active = i < indexs.Count;
            if (i >= indexs.Count) continue;
            int id = BlackboardNet.ItemID(InventoryItem.Artifacts, indexs.Int(i));
            items[i].InitializeManual(Data.Root.Dictionary("User", true), id);
        }
    }
}
