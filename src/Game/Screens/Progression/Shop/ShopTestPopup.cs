using Engine;

namespace Brix.UI;

/// <summary>For developers: lists each of the store's products that can be bought again and again, to try it.</summary>
public sealed class ShopTestPopup : Component
{
    public required SceneObject ItemTemplate { get; init; }
    public List<TestShopItem> Items { get; } = [];

    public void SetData()
    {
        foreach ((_, object? entry) in Data.Root.Dictionary("Shop", false) ?? [])
        {
            var data = new ShopData(entry as DictionaryObject);
            if (data is not { shopeky.Length: > 0, OpenCondition: "", shopcount: <= 0, PuchaseType: ShopData.Money })
                continue;
            if (Items.Exists(listed => listed.Object.Name == data.shopeky)) continue;

            SceneObject copy = ItemTemplate.Clone(ItemTemplate.Parent);
            copy.Name = data.shopeky;
            copy.Active = true;
            Items.Add(copy.Get<TestShopItem>()!);
            Items[^1].SetData(data);
        }
    }

    protected override void OnStarted() => SetData();
}
