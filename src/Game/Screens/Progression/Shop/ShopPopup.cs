using Engine;

namespace Brix.UI;

/// <summary>Sorts the rows of the shop's table into its five tabs, once.</summary>
public sealed class ShopPopup : Component
{
    public SpecialShop Special { get; set; } = null!;
    public PackageShop Package { get; set; } = null!;
    public GoodsShop Goods { get; set; } = null!;
    public MileageShop Mileage { get; set; } = null!;
    public LimitedTimeShop LimitedTime { get; set; } = null!;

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
