using Engine;

namespace Brix.UI;

/// <summary>The bundles that are always there.</summary>
public sealed class PackageShop : ShopTab
{
    public SceneObject ItemTemplate { get; set; } = null!;

    /// <summary>For a bundle with a gift for each day.</summary>
    public SceneObject DailyTemplate { get; set; } = null!;

    protected override SceneObject TemplateOf(ShopData data) =>
        data.dailynames.Length > 0 ? DailyTemplate : ItemTemplate;
}
