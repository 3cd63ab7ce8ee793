using Engine;

namespace Brix.UI;

/// <summary>A bundle of goods, which tells how good a bargain it is.</summary>
public sealed class PackageShopItem : BaseShop
{
    public Label GainTxt { get; set; } = null!;
    public SceneObject GainObj { get; set; } = null!;
    public SceneObject BadgeObj { get; set; } = null!;

    public override void SetData(ShopData data)
    {
        base.SetData(data);
        BadgeObj.Active = !SoldOut && data.Badges.Length > 0;
        Purchases.ShowGain(GainObj, GainTxt, SoldOut ? 0 : data.Gain);
    }
}
