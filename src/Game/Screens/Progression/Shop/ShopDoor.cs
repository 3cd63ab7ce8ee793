using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;
using static Brix.Server.BlackboardNet;
using static Brix.UI.ShopRows;

namespace Brix.UI;

/// <summary>The shop as it looks: five tabs, with bundles in rows and all else on cards.</summary>
internal sealed class ShopDoor() : Door("Shop", DoorKind.Tall)
{
    private const string GiftDot = "Shop/Gift";
    private const float BannerHeight = 600;

    private static float Gap => Look.Space.Gap;

    public override string[] Dots => [GiftDot];

    public override SceneObject Build()
    {
        SceneObject pages = Layers(
            Special().Get(out SpecialShop special),
            Package().Hidden().Get(out PackageShop package),
            Goods().Hidden().Get(out GoodsShop goods),
            Limited().Hidden().Get(out LimitedTimeShop limited),
            Mileage().Hidden().Get(out MileageShop mileage));

        SceneObject sheet = Sheet(
            Head(Words.Of("화면/탭/상점")),
            Tabs(
                TabOf(special, "스페셜").Named("Special"),
                TabOf(package, "패키지").Named("Package"),
                TabOf(goods, "재화").Named("Goods").Dotted(GiftDot),
                TabOf(limited, "기간한정").Named("Limited"),
                TabOf(mileage, "마일리지").Named("Mileage")),
            pages.Grow());

        sheet.Add(new ShopPopup
        {
            Special = special,
            Package = package,
            Goods = goods,
            LimitedTime = limited,
            Mileage = mileage,
        });
        return sheet;
    }

    private static SceneObject TabOf(ShopTab page, string name) =>
        Tab(Words.Of("화면/탭/" + name), on => page.Object.Active = on);

    private static SceneObject Special() =>
        Scroll(Gap,
            Banner("스페셜", "meadow", ("hero_sleepy", "healer")),
            Column(Gap, Blueprint(Bundle, out SceneObject start)),
            Column(Gap, Blueprint(Bundle, out SceneObject summon)),
            LargeCards(Blueprint(GoodsCard, out SceneObject etc)))
            .With(new SpecialShop
            {
                StartPackageObj = start,
                SummonPackageObj = summon,
                EtcObj = etc,
            });

    private static SceneObject Package() =>
        Scroll(Gap,
            Column(Gap,
                Blueprint(Bundle, out SceneObject bundle),
                Blueprint(DailyBundle, out SceneObject daily)),
            LargeCards(Blueprint(GoodsCard, out SceneObject etc)))
            .With(new PackageShop
            {
                ItemTemplate = bundle,
                DailyTemplate = daily,
                EtcObj = etc,
            });

    private static SceneObject Goods() =>
        Scroll(Gap,
            SectionHead(Words.Of("상점/오늘의선물")),
            Cells(2, TileHeight, Gap,
                Gift(UserMask.무료일일퀘스트, UserMask.광고일일퀘스트),
                Gift(UserMask.무료일일보석, UserMask.광고일일보석)),
            SectionHead(Words.Of("화면/탭/보석")),
            Cards(
                Blueprint(FreeCard, out SceneObject free),
                Blueprint(JewelCard, out SceneObject jewels)),
            SectionHead(Words.Of("화면/탭/잡화")),
            Cells(2, TileHeight, Gap, Blueprint(GoodsTile, out SceneObject etc)))
            .With(new GoodsShop
            {
                Freeobj = free,
                JewelObj = jewels,
                EtcObj = etc,
            });

    private static SceneObject Limited() =>
        Scroll(Gap,
            Banner("기간한정", "autumn", ("beekeeper", "archer"),
                Figure("artifact_hourglass_silver", Display("", Look.Color.GoldText).Get(out Label left))),
            LargeCards(
                Blueprint(FreeCard, out SceneObject free),
                Blueprint(GoodsCard, out SceneObject item)))
            .With(new LimitedTimeShop
            {
                FreeObj = free,
                ItemObj = item,
                EtcObj = item,
                RemainTxt = left,
            });

    private static SceneObject Mileage() =>
        Scroll(Gap,
            Banner("마일리지", "snow", ("scholar", "guardian"),
                Figure("mileage", Display("", Look.Color.GoldText).Counting("User/마일리지"))),
            LargeCards(Blueprint(GoodsCard, out SceneObject item)))
            .With(new MileageShop { ItemObj = item, EtcObj = item });

    /// <summary>Opens a tab: what it is about, and who keeps it.</summary>
    private static SceneObject Banner(string tab, string field, (string, string) keepers, SceneObject? figure = null) =>
        Widgets.Scenery(field, keepers, BannerHeight, Title(Words.Of($"상점/머리/{tab}")), Words.Of($"상점/안내/{tab}"))
            .Holding(figure?.Pin(0, 1, Look.Space.Edge, -Look.Space.Edge).Fitted());

    private static SceneObject Figure(string icon, SceneObject number) =>
        Well(
            Icon(icon, 72),
            number.Unbroken()).Padded(new(Look.Space.RowPad, Look.Space.Tight));

    private static SceneObject Cards(params ReadOnlySpan<SceneObject?> blueprints) =>
        Cells(3, CardHeight, Gap, blueprints);

    private static SceneObject LargeCards(params ReadOnlySpan<SceneObject?> blueprints) =>
        Cells(3, LargeCardHeight, Gap, blueprints);

    private static SceneObject Blueprint(Func<SceneObject> row, out SceneObject template) =>
        template = SceneObject.Template(row).Hidden();
}
