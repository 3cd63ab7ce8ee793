using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix.UI;

/// <summary>
/// The list of surprise offers as it looks. The offer button spawns its own; this door shows it by its name.
/// </summary>
internal sealed class OffersDoor() : Door("Offers", DoorKind.Popup)
{
    public const string Address = "Assets/UI/Prefab/EventShopList";

    private const float MostHeight = 1200;

    public override bool Kept => false;

    public override SceneObject Build() => Window();

    public override void OpenSample()
    {
        foreach (DictionaryObject row in Offer.Rows.DistinctBy(row => row.String("그룹", "")).ToArray())
        {
            if (!Offer.All.Any(offer => offer.Group == row.String("그룹", "") && offer.Index >= 0))
                Press.Send("SetEventShopOpen", new ListObject { row.Long("Index"), row.String("ID", "") });
        }

        EventShopBtn.Instance?.UpdateData();
        Doors.Open(Name);
    }

    public static SceneObject Window()
    {
        SceneObject part = Popup("",
            Scroll(Look.Space.Gap,
                SceneObject.Template(OfferRow).Hidden().Get(out SceneObject row)).AsHighAsContent(MostHeight),
            Small(Words.Of("설명/상품은우편으로")).Center())
            .Named("Offers").Get(out Label title).Popping();

        BrixObject handle = part.Add<BrixObject>();
        part.Add(new EventShopList { Item = row, brixObj = handle, TitleTxt = title });
        return part;
    }

    private static SceneObject OfferRow()
    {
        SceneObject row = ShopRows.BundleRow(out ShopRows.Pieces pieces, Primary("").Named("Buy").Get(out Button buy))
            .Selling(out Product product, buy, icon: pieces.Icon, cell: pieces.Cell);

        row.Add(new EventShopItem
        {
            TitleTxt = pieces.Title!,
            RemainTxt = pieces.Limit!,
            ShopProduct = product,
            Gain = pieces.Gain!,
            GainTxt = pieces.GainText,
        });
        product.OnPurchased.Bind(_ => row.GetUp<EventShopList>(inactive: true)?.OnShopResult());
        return row;
    }
}
