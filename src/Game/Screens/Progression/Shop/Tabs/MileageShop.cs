using Engine;

namespace Brix.UI;

/// <summary>What is sold for the mileage that comes with every purchase for money.</summary>
public sealed class MileageShop : ShopTab
{
    public SceneObject ItemObj { get; set; } = null!;

    protected override SceneObject TemplateOf(ShopData data) => ItemObj;
}
