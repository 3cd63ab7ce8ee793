using Engine;

namespace Brix.UI;

/// <summary>The bundles for beginners, and those for summoning below them.</summary>
public sealed class SpecialShop : ShopTab
{
    public required SceneObject StartPackageObj { get; init; }
    public required SceneObject SummonPackageObj { get; init; }

    protected override SceneObject TemplateOf(ShopData data) =>
        data.subtab == "시작패키지" ? StartPackageObj : SummonPackageObj;
}
