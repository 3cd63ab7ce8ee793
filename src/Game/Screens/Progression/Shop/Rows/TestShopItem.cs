using Engine;

namespace Brix.UI;

/// <summary>A row of the <see cref="ShopTestPopup"/>.</summary>
public sealed class TestShopItem : BaseShop
{
    public Label TitleTxt { get; set; } = null!;
}
