using Brix.Core;
using Engine;

namespace Brix;

/// <summary>
/// Shows a list of goods and amounts, one cell for each pair; the cells are used again for the next list.
/// </summary>
public sealed class GoodsList : Component
{
    private ItemFixed[] items = [];

    /// <summary>The hidden blueprint of the cells.</summary>
    public required ItemFixed item { get; init; }

    /// <summary>The cells in use.</summary>
    public ArraySegment<ItemFixed> Cells { get; private set; } = ArraySegment<ItemFixed>.Empty;

    public void Show(ListReader goods)
    {
        int count = goods.Count / 2;
        items = item.InstantiateSceneObjects(count, array: items);
        for (int i = 0; i < items.Length; i++)
        {
            if (i < count) items[i].ShowGoods(goods.String(2 * i, "")!, goods[2 * i + 1]);
            else items[i].Object.Active = false;
        }
        Cells = new(items, 0, count);
    }
}
