using Engine;

namespace Brix.UI;

/// <summary>A row of the <see cref="ShopTestPopup"/>.</summary>
public sealed class TestShopItem : BaseShop
{
    public required Label TitleTxt { get; init; }
}
