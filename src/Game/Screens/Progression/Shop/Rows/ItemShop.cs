using Engine;

namespace Brix.UI;

/// <summary>
/// A product for money or an advert that stands by itself, outside of the shop's tabs, and is always seen.
/// </summary>
public sealed class ItemShop : Component
{
    private string limitstr = "", PuchaseType = "";
    private int ShopCount;

    public SceneEvent onPurchased { get; } = new();
    public required Product product { get; init; }
    public Label? PurchaseLimitTxt { get; set; }
    public required Label GainTxt { get; init; }
    public required SceneObject GainObj { get; init; }
    public required SceneObject BadgeObj { get; init; }
    public required SceneObject PuchaseCompleteObj { get; init; }

    /// <summary>Shown once the free purchases are used up.</summary>
    public SceneObject? AdsObj { get; set; }

    public WatchAds? Watchads { get; private set; }

    public void SetData(ShopData data)
    {
        product.ID = data.id;
        BadgeObj.Active = data.Badges.Length > 0;
        Purchases.ShowGain(GainObj, GainTxt, data.Gain);
        PuchaseType = data.PuchaseType;
        limitstr = data.Period;
        ShopCount = limitstr.Length > 0 ? data.shopcount : 0;
        SetData();
    }

    public void SetData()
    {
        if (PurchaseLimitTxt is null) return;
        if (ShopCount <= 0)
        {
            PurchaseLimitTxt.Text = "";
            PuchaseCompleteObj.Active = false;
            return;
        }

        int left = ShopCount - Purchases.Count(product.ID);
        if (PuchaseType == ShopData.Advert && AdsObj is not null)
        {
            AdsObj.Active = left <= 0;
            if (left == 0) left = 1;
        }

        PuchaseCompleteObj.Active = left <= 0;
        PurchaseLimitTxt.Text = Purchases.Limit(limitstr, left, ShopCount);
    }

    public void OnShopBuy()
    {
        if (PuchaseType == ShopData.Money) product.Purchase();
        if (PuchaseType != ShopData.Advert) return;
        if (AdsObj is not { Active: true }) OnFreeGoodsPurchase();
        else if (Watchads is { } advert)
        {
            advert.ID = product.ID;
            advert.Watch();
        }
    }

    public void OnFreeGoodsPurchase() => Press.Send("InAppFreeorGoods", product.ID, _ => Purchased());

    public void OnPurchase(StoreProduct bought) => onPurchased.Raise();

    protected override void OnStarted() => Watchads = Object.Get<WatchAds>();

    private void Purchased()
    {
        onPurchased.Raise();
        Toast.Show(Words.Of("설명/상품구매"));
    }
}
