using Brix.Q5;
using Brix.UI;
using Engine;

namespace Brix;

/// <summary>
/// The passes, one to a tab, above the two buttons that claim all of the chosen one and sell its golden track.
/// </summary>
public sealed class PassPopup : Component, IPassShop
{
    /// <summary>Its entry 0 is the product popup.</summary>
    public required AddressableSpawn Spawn { get; init; }
    public required Product PassPurchaseProduct { get; init; }
    public required SceneObject PurchaseBtn { get; init; }
    public required PassSubPopup[] Subpopup { get; init; }
    public required Button AllBtn { get; init; }
    public int SelectTab { get; set; }

    private PassSubPopup Selected => Subpopup[SelectTab];
    private PathWatch Watch => field ??= new(OnPassUpdate);

    public void SetTab(int index) => SetPassReset(SelectTab = index);

    public void SetPassReset(int index)
    {
        PassSubPopup tab = Subpopup[index];
        tab.OnPass(null);
        PurchaseBtn.Active = !tab.IsBought;
        PassPurchaseProduct.ID = tab.ProductID;
        AllBtn.Interactable = tab.Reddot.Active;
    }

    public void OnPassUpdate(object? _) => SetPassReset(SelectTab);

    public void OnPassPurchaseBtn() =>
        Spawn.SpawnObject(0).Get<ProductPopup>()!.SetData(this, PassPurchaseProduct.ID, Selected.ShopKey);

    public void OnPassPurchas()
    {
        PurchaseBtn.Active = false;
        SetPassReset(SelectTab);
    }

    public void OnPassAllReward() => Press.Send(
        "SetPassAllReward", new ListObject { Selected.PassKey, Selected.ProductID }, refresh: () =>
            SetPassReset(SelectTab));

    protected override void OnCreated()
    {
        foreach (PassSubPopup tab in Subpopup)
        {
            tab.OnInit();
            tab.onUpdated.Bind(() => AllBtn.Interactable = Selected.Reddot.Active);
        }
    }

    protected override void OnEnabled()
    {
        foreach (PassSubPopup tab in Subpopup) tab.OnPass(null);
        SetPassReset(SelectTab);
        // A purchase may also arrive late, when its popup is gone.
        Watch.AddBelow("User", PassSubPopup.General, PassSubPopup.Golden, "결제기록");
    }

    protected override void OnDisabled() => Watch.Clear();
}
