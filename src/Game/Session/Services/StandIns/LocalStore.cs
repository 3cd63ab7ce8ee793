using System.Globalization;
using System.Text.Json;
using Brix.Kit;
using Brix.Server;
using Engine;
using static Brix.StandInPanel;

namespace Brix;

/// <summary>
/// Stands in for a store: it sells what the game's catalogue lists, for no money.
/// What was bought lies on disk until the game confirms it, with a receipt that the game server accepts.
/// </summary>
internal sealed class LocalStore : IStore
{
    private const string Service = "상점", Table = "Assets/Store.bytes";

    /// <summary>Seconds until a purchase is delivered that somebody has to approve first.</summary>
    private const float Approval = 10;

    private Dictionary<string, DictionaryObject> products = [];
    private List<Sale> open = [];
    private IStoreListener? listener;

    internal sealed record Sale(string Product, string Transaction);

    public string Name => "LocalStore";

    /// <summary>All that the store could sell: id, title, and for each language a price with its currency.</summary>
    public static IEnumerable<DictionaryObject> Catalogue =>
        (Assets.Instance?.LoadResource(Table) as ListObject ?? []).OfType<DictionaryObject>();

    private static string File => PlayerFolder.File("purchases.json");

    public void Start(Action started) => started();

    public void Initialize(IReadOnlyList<string> products, IStoreListener listener)
    {
        this.listener = listener;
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
        foreach (Sale sale in open.ToArray()) Deliver(sale);
    }

    /// <summary>In the player's language and money, which he can change at any time.</summary>
    public StoreProduct? Find(string id)
    {
        if (!products.TryGetValue(id, out DictionaryObject? row)) return null;
        DictionaryObject prices = row.Dictionary("price", true);
        ListObject price = prices.List(Setup.Instance?.CurrentISO ?? "", false) ?? prices.List("en", true);
        decimal amount = (decimal)price.Double(0);
        string currency = price.String(1, "")!;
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
        string title =
            Data.Root.Dictionary("Shop", false)?.Dictionary(id, false)?.String("Title", "") is { Length: > 0 } own
                ? own
                : details.Title;
        SceneObject goods = Parts.Row(Parts.Heading(title).GrowX(), Parts.Number(details.PriceText, Look.Color.Gold));
        SceneObject free = Parts.Heading(Say(Service, "공짜"), Look.Color.Gold).Center();
        Ask(Service, Parts.Column(Look.Space.Gap, goods, free, Note(Service)), () => Fail("The player cancelled."),
            new(Say(Service, "사기"), () => Sell(id, Deliver), IsByHand: true),
            new(Say("취소"), () => Fail("The player cancelled.")),
            new(Say(Service, "나중에"), () => Sell(id, DeliverLater), IsTrial: true),
            new(Say("실패"), () => Fail("The payment was refused."), IsTrial: true));

        void Fail(string reason) => listener!.OnPurchaseFailed(id, reason);
    }

    public void Confirm(StorePurchase purchase)
    {
        open.RemoveAll(sale => sale.Transaction == purchase.Transaction);
        TrySave();
    }

    private static string Price(decimal price, string currency) => currency switch
    {
        "KRW" => "₩" + price.ToString("N0", CultureInfo.InvariantCulture),
        "USD" => "$" + price.ToString("N2", CultureInfo.InvariantCulture),
        _ => currency + " " + price.ToString("N2", CultureInfo.InvariantCulture),
    };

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
        if (!open.Contains(sale)) return;
        StoreProduct product = Find(sale.Product) ?? new(sale.Product, null);
        listener!.OnPurchase(new(product, sale.Transaction, StoreReceipt.Sign(sale.Product, sale.Transaction)));
    }

    private void DeliverLater(Sale sale)
    {
        listener!.OnPurchaseFailed(sale.Product, "It has to be approved first.");
        BehaviourManager.Alarm(Approval, () => Deliver(sale));
    }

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
