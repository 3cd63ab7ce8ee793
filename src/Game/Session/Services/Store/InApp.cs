using System.Globalization;
using Engine;

namespace Brix;

/// <summary>
/// The way from the shop's screens to the store and back: a purchase is announced to the game server, paid in
/// the store, and closed there only when the server has booked it. What a crash leaves open is delivered and
/// booked at the next start.
/// </summary>
public sealed partial class InApp : Component, IStoreListener
{
    [Flags]
    private enum Flag { InitializedService = 1, InitializReserve = 2 }

    /// <summary>What the shop's table calls the player's own money, whichever it is.</summary>
    private const string Money = "현금";

    private const string NoPrice = "Unknown";

    private IStore? controller;
    private Flag flag;

    public static InApp? Instance { get; private set; }

    /// <summary>Where the shop's table is found.</summary>
    public DataReference table { get; set; }

    /// <summary>The store's ids of all that is sold.</summary>
    public List<string> aosInApps { get; init; } = [];

    public SceneEvent onInitialized { get; } = new();
    public SceneEvent onInitializeFailed { get; } = new();

    /// <summary>A purchase was booked and closed; with its row in the shop.</summary>
    public SceneEvent<string, StoreProduct> onConfirmProduct { get; } = new();

    public IReadOnlyList<string> InApps => aosInApps;

    public bool Ready => controller is not null;

    private DictionaryObject? Shop => table.Value as DictionaryObject;

    /// <summary>Tells once whether the store is open, as soon as that is known.</summary>
    public static void BindInitialize(Action<bool> listener)
    {
        if (BehaviourManager.ApplicationQuit) return;
        if (Instance is not { Ready: false } store)
        {
            listener(Instance is not null);
            return;
        }
        store.onInitialized.Add(Opened);
        store.onInitializeFailed.Add(Failed);

        void Opened() => Tell(true);
        void Failed() => Tell(false);
        void Tell(bool isOpen)
        {
            store.onInitialized.Remove(Opened);
            store.onInitializeFailed.Remove(Failed);
            listener(isOpen);
        }
    }

    /// <summary>Opens the store, at once or as soon as its service is ready.</summary>
    public void Initialize()
    {
        if (flag.HasFlag(Flag.InitializedService)) PlatformServices.Store.Initialize(aosInApps, this);
        else flag |= Flag.InitializReserve;
    }

    /// <summary>A row of the shop; an empty one is made when it is missing.</summary>
    public DictionaryObject GetDictionary(string id) => Shop?.Dictionary(id, true) ?? [];

    /// <summary>The store's id of what a row of the shop sells.</summary>
    public string PurchaseID(string id) => Shop?.Dictionary(id, false)?.String("결제", "") ?? "";

    public StoreProduct? GetProduct(string id) => controller?.Find(id);

    /// <summary>
    /// What a row of the shop is called and costs: as the store says, or else as the shop's table does.
    /// </summary>
    public StoreMetadata? GetMetadata(string id)
    {
        if (Shop is null) return null;
        DictionaryObject row = GetDictionary(id);
        string title = row.String("Title", "")!, description = row.String("Description", "")!;
        if (GetProduct(PurchaseID(id))?.Metadata is { } known)
        {
            return known with
            {
                PriceText = known.PriceText.Length > 0 ? known.PriceText : NoPrice,
                Title = title.Length > 0 ? title : known.Title,
                Description = description.Length > 0 ? description : known.Description,
            };
        }
        ListReader cost = row.List("구입비용", false);
        long price = cost.Long(1, 0);
        string currency = cost.String(0, "")!;
        return new(
            price.ToString("N0", CultureInfo.CurrentCulture), title,
            description, currency == Money ? "" : currency, price);
    }

    public void OnInitialized()
    {
        controller = PlatformServices.Store;
        onInitialized.Raise();
    }

    public void OnInitializeFailed(string reason)
    {
        Log.Warn($"The store stays closed: {reason}", Object);
        onInitializeFailed.Raise();
    }

    protected override void OnCreated() => Instance = this;

    protected override void OnStarted() => PlatformServices.Store.Start(() =>
    {
        bool isAwaited = flag.HasFlag(Flag.InitializReserve);
        flag = Flag.InitializedService;
        if (isAwaited) Initialize();
    });

    protected override void OnDestroyed()
    {
        HideBusy();
        if (Instance == this) Instance = null;
    }

    internal static void Reset() => Instance = null;
}
