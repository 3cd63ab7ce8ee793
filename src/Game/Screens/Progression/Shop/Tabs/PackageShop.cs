using Engine;

namespace Brix.UI;

/// <summary>The bundles that are always there.</summary>
public sealed class PackageShop : ShopTab
{
    public required SceneObject ItemTemplate { get; init; }

    /// <summary>For a bundle with a gift for each day.</summary>
    public required SceneObject DailyTemplate { get; init; }

    protected override SceneObject TemplateOf(ShopData data) =>
        data.dailynames.Length > 0 ? DailyTemplate : ItemTemplate;
}
