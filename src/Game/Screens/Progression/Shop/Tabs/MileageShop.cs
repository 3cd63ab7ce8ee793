using Engine;

namespace Brix.UI;

/// <summary>What is sold for the mileage that comes with every purchase for money.</summary>
public sealed class MileageShop : ShopTab
{
    public required SceneObject ItemObj { get; init; }

    protected override SceneObject TemplateOf(ShopData data) => ItemObj;
}
