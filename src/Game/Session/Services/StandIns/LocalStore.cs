/*
 * Sells catalogue products through panels and keeps each sale in a list, mirrored in a file, until
 * the game confirms it. Initialize must come before Buy, as it sets the listener, picks the
 * products and delivers again what was left open. Buy asks the player, Sell writes the sale down,
 * Deliver hands it to the listener with a signed receipt, and Confirm strikes it off. A sale can
 * therefore reach the listener more than once, under the same transaction.
 */
using System.Globalization;
using System.Text.Json;
using Brix.Kit;
using Brix.Server;
using Engine;
using static Brix.StandInPanel;

namespace Brix;

/// <summary>
/// Stands in for a store: it sells what the game's catalogue lists, for <see cref="PocketMoney"/>.
/// What was bought lies on disk until the game confirms it, with a receipt that the game server accepts.
/// </summary>
internal sealed class LocalStore : IStore
{
    private const string Service = "상점", Table = "Assets/Store.bytes";

    /// <summary>Seconds until a purchase is delivered that somebody has to approve first.</summary>
    private const float Approval = 10;

    private Dictionary<string, DictionaryObject> products = [];
    /// <summary>
    /// Sales written down but not confirmed yet. Whoever adds or removes one has to call TrySave,
    /// or the file falls behind.
    /// </summary>
    private List<Sale> open = [];
    private IStoreListener? listener;

    internal sealed record Sale(string Product, string Transaction);

    public string Name => PocketMoney.Store;

    /// <summary>All that the store could sell: id, title, and for each language a price with its currency.</summary>
    public static IEnumerable<DictionaryObject> Catalogue =>
        (Assets.Instance?.LoadResource(Table) as ListObject ?? []).OfType<DictionaryObject>();

    private static DictionaryReader Shop => Data.Root.Dictionary("Shop", false);
    private static DictionaryReader Manager => Data.Root.Dictionary("Manager", false);

    private static string File => PlayerFolder.File("purchases.json");

    public void Start(Action started) => started();

    public void Initialize(IReadOnlyList<string> products, IStoreListener listener)
    {
        this.listener = listener;
        // Requested ids that the catalogue lacks drop out silently, and Find then returns null for
        // them. A requested id that the catalogue lists twice makes ToDictionary throw.
        this.products = Catalogue.Where(row => products.Contains(row.String("id", "")!))
            .ToDictionary(row => row.String("id", "")!);
        try
        {
            open = SafeFile.Read(File, bytes => JsonSerializer.Deserialize<List<Sale>>(bytes)) ?? [];
        }
        catch (IOException fault)
        {
            listener.OnInitializeFailed(fault.Message);
            return;
        }
        listener.OnInitialized();
        // Comes after OnInitialized, so that the listener hears of the store before its purchases.
        // The copy is needed because a listener may confirm during the delivery, which removes
        // from the list being walked.
        foreach (Sale sale in open.ToArray()) Deliver(sale);
    }

    /// <summary>In the player's language and money, which he can change at any time.</summary>
    public StoreProduct? Find(string id)
    {
        if (!products.TryGetValue(id, out DictionaryObject? row)) return null;
        (decimal amount, string currency) = InPlayersMoney(row.Dictionary("price", true));
        return new(id, new(Price(amount, currency), row.String("title", "")!, "", currency, amount));
    }

    public void Buy(string id)
    {
        if (Find(id) is not { Metadata: { } details })
        {
            listener!.OnPurchaseFailed(id, "The store doesn't sell it.");
            return;
        }
        if (open.Find(sale => sale.Product == id) is { } paid)
        {
            // Nobody pays twice for what he is still waiting for.
            Deliver(paid);
            return;
        }
        // The catalogue knows one language, the shop's table the player's.
        string title = Shop.Dictionary(id).String("Title", "") is { Length: > 0 } own ? own : details.Title;
        SceneObject goods = Parts.Row(
            Parts.Column(0,
                Parts.Heading(title),
                Purchase.GivesMore(Player.User, id, Shop.Dictionary(id))
                    ? Parts.Small(Data.String("String/키워드/첫2배", ""), Look.Color.GoldText).Heavy()
                    : null).GrowX(),
            Parts.Number(details.PriceText, Look.Color.Gold));
        (long each, long most) = PocketMoney.Allowance(Manager);
        long left = PocketMoney.Left(Player.User, Manager, Web.Timer.ToLocalEpoch(Web.Timer.Epoch));
        SceneObject purse = Parts.Row(Parts.Body(Say(Service, "용돈")).GrowX(), Parts.Number(InPlayersMoney(left)));
        string rule = string.Format(Say(Service, "설명"), InPlayersMoney(each), InPlayersMoney(most));
        SceneObject about = Parts.Body(rule, Look.Color.TextSoft).Center();
        // The shop's table, not the catalogue's price, says what the product takes from the pocket
        // money: the second entry of its cost is held against what is left. An equal sum still
        // suffices.
        if (left < Shop.Dictionary(id).List("구입비용").Long(1))
        {
            SceneObject refusal = Parts.Heading(Say(Service, "모자람")).Center();
            Ask(
                Service, Parts.Column(Look.Space.Gap, goods, purse, refusal, about),
                Refuse, new Answer(Say("닫기"), Refuse));
            return;
        }
        // Sell gets the way of delivery as an argument: Deliver hands the sale over at once,
        // DeliverLater reports a failure first and delivers after Approval seconds.
        Ask(Service, Parts.Column(Look.Space.Gap, goods, purse, about), Cancel,
            new(Say(Service, "사기"), () => Sell(id, Deliver), IsByHand: true),
            new(Say("취소"), Cancel),
            new(Say(Service, "나중에"), () => Sell(id, DeliverLater), IsTrial: true),
            new(Say("실패"), () => Fail("The payment was refused."), IsTrial: true));

        void Cancel() => Fail("The player cancelled.");
        void Refuse() => Fail("The pocket money is short.");
        void Fail(string reason) => listener!.OnPurchaseFailed(id, reason);
    }

    public void Confirm(StorePurchase purchase)
    {
        // Matched by transaction, since the same sale may have been delivered several times. One
        // that is no longer open removes nothing.
        open.RemoveAll(sale => sale.Transaction == purchase.Transaction);
        TrySave();
    }

    /// <summary>A sum as its language writes it: prices and pocket money name one for each.</summary>
    private static (decimal Amount, string Currency) InPlayersMoney(DictionaryReader sums)
    {
        // Each language has a pair, the amount and then its currency. A language without an entry
        // falls back to "en".
        ListReader own = sums.List(Setup.Instance?.CurrentISO ?? ""), sum = own.IsValid ? own : sums.List("en");
        return ((decimal)sum.Double(0), sum.String(1, "")!);
    }

    /// <summary>Pocket money is a share of a week's sum, so it is worth the same in every language.</summary>
    private static string InPlayersMoney(long money)
    {
        DictionaryReader sums = Manager.Dictionary(PocketMoney.Key).Dictionary(PocketMoney.Sum);
        (decimal week, string currency) = InPlayersMoney(sums);
        // With a week's sum of 10.00 and an Each of 2000, 500 left is shown as 2.50. Each must not
        // be zero, or the division throws.
        return Price(week * money / PocketMoney.Allowance(Manager).Each, currency);
    }

    /// <summary>
    /// 1200 in KRW becomes "₩1,200", 4.99 in USD "$4.99" and in EUR "EUR 4.99". The invariant
    /// culture keeps the separators independent of the device.
    /// </summary>
    private static string Price(decimal price, string currency) => currency switch
    {
        "KRW" => "₩" + price.ToString("N0", CultureInfo.InvariantCulture),
        "USD" => "$" + price.ToString("N2", CultureInfo.InvariantCulture),
        _ => currency + " " + price.ToString("N2", CultureInfo.InvariantCulture),
    };

    /// <summary>
    /// The sale is on disk before it is delivered, so if the game ends in between, the next
    /// Initialize delivers it. When writing fails the sale is taken back, or a later Buy would find
    /// it open and deliver it.
    /// </summary>
    private void Sell(string id, Action<Sale> deliver)
    {
        var sale = new Sale(id, Guid.NewGuid().ToString("N"));
        open.Add(sale);
        if (TrySave())
        {
            deliver(sale);
            return;
        }
        open.Remove(sale);
        listener!.OnPurchaseFailed(id, "The purchase can't be kept on disk.");
    }

    private void Deliver(Sale sale)
    {
        // A delayed sale may have been delivered and confirmed already, when the player bought the
        // product again before the alarm. The check keeps the alarm from delivering it once more.
        if (!open.Contains(sale)) return;
        // A sale is delivered even if Find no longer knows its product, then without metadata.
        StoreProduct product = Find(sale.Product) ?? new(sale.Product, null);
        listener!.OnPurchase(new(product, sale.Transaction, StoreReceipt.Sign(sale.Product, sale.Transaction)));
    }

    private void DeliverLater(Sale sale)
    {
        // The sale stays open meanwhile, so buying the product again delivers it at once, and
        // after a restart Initialize does.
        listener!.OnPurchaseFailed(sale.Product, "It has to be approved first.");
        BehaviourManager.Alarm(Approval, () => Deliver(sale));
    }

    /// <summary>
    /// Writes the whole list anew. On a disk fault it leaves the list in memory as it is, so
    /// undoing the change is up to the caller, as in Sell.
    /// </summary>
    private bool TrySave()
    {
        try
        {
            SafeFile.Write(File, JsonSerializer.SerializeToUtf8Bytes(open));
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The open purchases can't be saved: {fault.Message}");
            return false;
        }
    }
}
