namespace Brix;

/// <summary>What a store says of a product, in the player's language and money.</summary>
public sealed record StoreMetadata(string PriceText, string Title, string Description, string Currency, decimal Price);

/// <summary>A product by the store's id. The store may know the id without its details.</summary>
public sealed record StoreProduct(string Id, StoreMetadata? Metadata);

/// <summary>A product that was paid for. The store delivers it again at every start until it is confirmed.</summary>
public sealed record StorePurchase(StoreProduct Product, string Transaction, string Receipt);

/// <summary>A store that sells products for money. It answers on the main thread.</summary>
public interface IStore
{
    string Name { get; }

    /// <summary>Readies the service below the store; calls back when that is done, and never if it fails.</summary>
    void Start(Action started);

    /// <summary>Opens the store with these products, all of which can be bought again and again.</summary>
    void Initialize(IReadOnlyList<string> products, IStoreListener listener);

    StoreProduct? Find(string id);

    void Buy(string id);

    /// <summary>The player has what he paid for: the purchase is closed.</summary>
    void Confirm(StorePurchase purchase);
}

/// <summary>Hears what becomes of the store and of purchases.</summary>
public interface IStoreListener
{
    void OnInitialized();
    void OnInitializeFailed(string reason);
    void OnPurchase(StorePurchase purchase);
    void OnPurchaseFailed(string product, string reason);
}
