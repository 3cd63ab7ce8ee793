using Engine;

namespace Brix.UI;

/// <summary>Jewels for money; the first purchase brings more.</summary>
public sealed class JewelShopItem : BaseShop
{
    public Label MileageTxt { get; set; } = null!;
    public Label GainTxt { get; set; } = null!;
    public Label RewardTxt { get; set; } = null!;

    /// <summary>Shown until the first purchase.</summary>
    public SceneObject GainObj { get; set; } = null!;

    public ShopData data => shopData;

    public override void SetData()
    {
        base.SetData();
        bool bought = Purchases.Ever(data.id);
        long jewels = data.Row.List("보상").Long(1), extra = data.Row.List("최초보상").Long(1);
        GainObj.Active = !bought;
        MileageTxt.Text = $"{data.Price / Product.MoneyPerMileage:N0}";
        RewardTxt.Text = bought ? $"{jewels:N0}" : $"{jewels:N0}+{extra:N0}";
    }

    protected override void OnStarted() => GainTxt.Text = Words.Of("키워드/첫2배");
}
