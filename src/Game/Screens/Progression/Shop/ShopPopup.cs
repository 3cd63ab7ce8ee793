using Engine;

namespace Brix.UI;

/// <summary>Sorts the rows of the shop's table into its five tabs, once.</summary>
public sealed class ShopPopup : Component
{
    public required SpecialShop Special { get; init; }
    public required PackageShop Package { get; init; }
    public required GoodsShop Goods { get; init; }
    public required MileageShop Mileage { get; init; }
    public required LimitedTimeShop LimitedTime { get; init; }

    protected override void OnStarted()
    {
        foreach ((_, object? entry) in Data.Root.Dictionary("Shop", false) ?? [])
            if (entry is DictionaryObject row && row.String("구입제한", "") != "검수")
                TabOf(row.String("메인탭", ""))?.SetAdd(row);
    }

    private ShopTab? TabOf(string? name) => name switch
    {
        "스페셜" => Special,
        "패키지" => Package,
        "재화" => Goods,
        "기간한정" => LimitedTime,
        "마일리지" => Mileage,
        _ => null,
    };
}
