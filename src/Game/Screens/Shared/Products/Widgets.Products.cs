using Brix.Kit;
using Brix.Q5;
using Brix.UI;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

public static partial class Widgets
{
    /// <summary>Gives a row, card or button a <see cref="Product"/>, and ties the given pieces to it.</summary>
    /// <param name="buy">Shows the price, buys, and is off while the store is closed.</param>
    /// <param name="cell">The hidden blueprint of the goods' cells, as <see cref="FixedCell"/> makes it.</param>
    public static SceneObject Selling(
        this SceneObject part, out Product product, Button buy,
        Label? title = null, Image? icon = null, ItemFixed? cell = null)
    {
        product = part.Add(new Product { item = cell });
        buy.Object.Get(out Label price);
        product.onUpdatePrice.Bind(text =>
        {
            price.Text = text;
            buy.Interactable = true;
        });
        product.onDisabled.Bind(() => buy.Interactable = false);
        if (title is not null) product.onUpdateTitle.Bind(text => title.Text = text);
        if (icon is not null) product.onUpdateIcon.Bind(key => icon.Sprite = SpriteAtlasLoader.GetSprite(key));
        buy.Clicked.Bind(product.Purchase);
        buy.Focusable = false;
        return part;
    }

    /// <summary>Says how many times its price a product is worth. Its first label takes the factor.</summary>
    internal static SceneObject ValueTag() =>
        TagGold("").Named("Value").With<HorizontalLayout>(l => l.Spacing = Look.Space.Tight)
            .Holding(Small("", Look.Color.TextOnGold).Heavy().Unbroken().Saying("String/상점/가치"));

    internal static SceneObject ProductWindow()
    {
        SceneObject part = Popup("",
            Strip(null, 250,
                Lit(Icon("chest", 190).Get(out Image icon), 190),
                Column(Look.Space.Tight,
                    Line(Look.Space.Gap,
                        ValueTag().Get(out SceneObject gain).Get(out Label value),
                        Space(),
                        Line(Look.Space.Tight,
                            Small("").Saying(Labels + "남은시간"),
                            Heading("", Look.Color.GoldText).Unbroken().Get(out Label timer))
                            .Get(out SceneObject time)),
                    Body("").Get(out Label description)).GrowX()),
            Flow(CellSize, FixedCell(CellSize).Hidden().Get(out ItemFixed cell)).Padded(new(0, Look.Space.Tight)),
            Primary("").Named("Buy").Height(104).Get(out Button buy))
            .Named("Product").Get(out Label title).Popping().Get(out PopupWindow window)
            .Selling(out Product product, buy, title, icon, cell);
        buy.NeedsMove = true;
        BrixObject handle = part.Add<BrixObject>();
        ProductPopup popup = part.Add(new ProductPopup
        {
            PassPurchaseProduct = product,
            brixObject = handle,
            TimeObj = time,
            TimerTxt = timer,
            GainObj = gain,
            GainTxt = value,
        });
        product.onUpdateDescription.Bind(text => description.Text = text.Length > 0 ? text : Words.Of("설명/상품은우편으로"));
        product.OnPurchased.Bind(_ =>
        {
            window.Close();
            popup.OnPassShop();
        });
        return part;
    }
}
