using Brix.Core;
using Engine;

namespace Brix.UI;

/// <summary>Shows one row of the shop, with its goods and the store's price, and buys it for money.</summary>
public sealed class Product : Component
{
    public const long MoneyPerMileage = 10;

    private ItemFixed[] items = [];
    private string serializedID = "";

    /// <summary>The row that is shown at the start, if any.</summary>
    public string id { get; set; } = "";

    /// <summary>The blueprint of the goods' cells; without one only texts are shown.</summary>
    public ItemFixed? item { get; set; }

    /// <summary>Where formats of amounts are found that come before the usual ones.</summary>
    public DataReference itemExplanes { get; set; }

    /// <summary>The product can't be bought at this moment.</summary>
    public SceneEvent onDisabled { get; } = new();
    public SceneEvent<string> onUpdateTitle { get; } = new();
    public SceneEvent<string> onUpdateIcon { get; } = new();
    public SceneEvent<string> onUpdateDescription { get; } = new();
    public SceneEvent<string> onUpdatePrice { get; } = new();
    public SceneEvent<string> onUpdateCurrency { get; } = new();
    public SceneEvent<StoreProduct> OnPurchased { get; } = new();

    public string ID
    {
        get => serializedID;
        set
        {
            if (value != serializedID) Serialize(value);
        }
    }

    private static InApp Store => InApp.Instance
        ?? throw new InvalidOperationException("Products can be shown only after the store's service has started.");

    public void Serialize(string id)
    {
        serializedID = this.id = id;
        DictionaryObject row = Store.GetDictionary(id);
        ListReader cost = row.List("구입비용", false);
        if (row.String("Icon", "") is { Length: > 0 } icon) onUpdateIcon.Raise(icon);
        if (item is not null)
        {
            ListObject goods = row.List("보상", false) ?? [];
            SetProductionItems(cost.String(0, "") == "현금" ? [.. goods, "마일리지", cost.Long(1) / MoneyPerMileage] : goods);
        }

        if (Store.Ready && Store.GetMetadata(id) is { } details)
        {
            onUpdateCurrency.Raise(details.Currency);
            onUpdatePrice.Raise(details.PriceText);
            onUpdateTitle.Raise(details.Title);
            onUpdateDescription.Raise(details.Description);
            return;
        }
        onUpdatePrice.Raise(Store.Ready ? $"{cost.Long(1):N0}" : Words.Of("키워드/사용불가"));
        onUpdateTitle.Raise(Store.Ready ? row.String("Title", "")! : Words.Of("키워드/사용불가"));
        onDisabled.Raise();
    }

    public void SetProductionItems(ListObject rewards)
    {
        if (item is null) return;
        int count = rewards.Count / 2;
        items = item.InstantiateSceneObjects(count, array: items);
        DictionaryReader shared = Tables.Of("String").Dictionary("상품표시");
        DictionaryReader own = itemExplanes.Get<DictionaryObject?>(null);
        item.Object.Active = false;
        for (int i = 0; i < items.Length; i++)
        {
            items[i].Object.Active = false;
            if (i >= count) continue;
            string listed = rewards.String(2 * i, "")!;
            object? amount = rewards[2 * i + 1];
            string name = Goods.NameOf(listed, amount);
            items[i].SetIconAndFrame(name);
            // A bit is no amount: a hat without a format of its own takes that of all hats.
            string format = own.String(name, null) ?? shared.String(name, null) ?? shared.String(listed, "{0:N0}")!;
            items[i].SetText(Words.Fill(format, amount));
            items[i].Object.Active = true;
        }
    }

    public void Purchase()
    {
        StopListening();
        Store.onConfirmProduct.Add(OnPurached);
        Store.Purchase(id);
    }

    /// <summary>The store may confirm what another button, or an earlier run, has bought.</summary>
    public void OnPurached(string id, StoreProduct product)
    {
        if (id != this.id) return;
        StopListening();
        OnPurchased.Raise(product);
    }

    protected override void OnStarted()
    {
        if (id.Length > 0) Serialize(id);
        if (InApp.Instance is { Ready: false } store) store.onInitialized.Add(OnStoreOpened);
    }

    protected override void OnDestroyed() => InApp.Instance?.onInitialized.Remove(OnStoreOpened);

    protected override void OnDisabled()
    {
        if (!BehaviourManager.ApplicationQuit) StopListening();
    }

    private void OnStoreOpened()
    {
        if (id.Length > 0) Serialize(id);
    }

    private void StopListening() => InApp.Instance?.onConfirmProduct.Remove(OnPurached);
}
