using Brix;
using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Gallery.Entries;

/// <summary>
/// The panels that stand in for the platform's services: a page to call them from, and each by itself.
/// What they answer is shown as a toast.
/// </summary>
public sealed class StandIns : IEntries, IStoreListener
{
    private static readonly LocalConsent consent = new() { Applies = true };

    private readonly (string Name, Action Show)[] calls;

    public StandIns() => calls =
    [
        ("stand_in_store", () =>
        {
            foreach (string table in (string[])["Manager", "Shop"])
                Data.Root[table] = Assets.Instance!.LoadData(Assets.Instance.TableNameToPath(table)!);
            PlatformServices.Store.Initialize(["gem_5500", "pack_daily"], this);
            PlatformServices.Store.Buy("gem_5500");
        }),
        ("stand_in_consent", () => consent.LoadForm(show =>
            show!(fault => Toast.Show(fault ?? Preferences.Text("IABTCF_PurposeConsents", ""))))),
        ("stand_in_sign_in", () => Social.Service!.SignIn(PlatformLogin.GoogleLogin, id =>
            SceneLoop.Current.Post(() => Toast.Show($"\"{id}\"")))),
        ("stand_in_permission", () => PlatformServices.Permissions.Ask("gallery")),
    ];

    public IEnumerable<IEntry> All =>
        [new Page("stand_ins", calls, null), .. calls.Select(call => new Page(call.Name, calls, call.Show))];

    void IStoreListener.OnInitialized() { }
    void IStoreListener.OnInitializeFailed(string reason) => Toast.Show(reason);
    void IStoreListener.OnPurchaseFailed(string product, string reason) => Toast.Show($"{product}: {reason}");

    void IStoreListener.OnPurchase(StorePurchase purchase)
    {
        Toast.Show($"{purchase.Product.Id}: {purchase.Transaction}");
        PlatformServices.Store.Confirm(purchase);
    }

    private sealed class Page(string name, (string Name, Action Show)[] calls, Action? first) : IEntry
    {
        public string Name => name;

        public void Build(SceneObject canvas)
        {
            StandInPanel.OffersTrials = true;
            Panel([.. calls.Select(call => Secondary(call.Name, call.Show))])
                .Width(700).Pin(.5f, .5f).Fitted(width: false).Under(canvas);
            if (first is not null) SceneLoop.Current.Post(first);
        }
    }
}
