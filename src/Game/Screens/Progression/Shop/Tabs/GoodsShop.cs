using Engine;

namespace Brix.UI;

/// <summary>Jewels, and the everyday goods that they buy.</summary>
public sealed class GoodsShop : ShopTab
{
    public required SceneObject Freeobj { get; init; }
    public required SceneObject JewelObj { get; init; }

    protected override SceneObject? TemplateOf(ShopData data) => data.subtab switch
    {
        "보석" => data.PuchaseType == ShopData.Advert ? Freeobj : JewelObj,
        "잡화" => EtcObj,
        _ => null,
    };
}
