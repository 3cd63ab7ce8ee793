using Brix.Core;
using Brix.Server;
using Engine;

namespace Brix;

/// <summary>Lists the artifacts that went up when all were tried at once, and counts the others.</summary>
public sealed class ArtifactsSuccessAll : Component
{
    private InventoryItem[] items = [];

    public required InventoryItem item { get; init; }
    public required Label Failures { get; init; }

    /// <param name="indexs">The artifacts' places in their part of the inventory.</param>
    public void Show(ListReader indexs, int failed = 0)
    {
        Object.Active = true;
        Failures.Object.Active = failed > 0;
        Failures.Text = $"{Words.Of("유물/실패")}: {failed}";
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
