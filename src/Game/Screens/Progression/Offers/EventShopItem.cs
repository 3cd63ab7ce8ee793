using Engine;

namespace Brix.UI;

/// <summary>One running surprise offer in the list, with the time it has left.</summary>
public sealed class EventShopItem : Component
{
    private Routine? RemainCor;

    public required Label TitleTxt { get; init; }
    public required Label RemainTxt { get; init; }
    public required SceneObject Gain { get; init; }
    public required Label GainTxt { get; init; }
    public required Product ShopProduct { get; init; }
    public string ID { get; private set; } = "";

    /// <summary>The offer's end on the server's clock.</summary>
    public long RemainTime { get; private set; }

    public void SetData(DictionaryReader row, long end)
    {
        Object.Active = true;
        TitleTxt.Text = row.String("Title", "")!;
        ShopProduct.ID = Object.Name = ID = row.String("ID", "")!;
        RemainTime = end;
        Purchases.ShowGain(Gain, GainTxt, row.Long("가치"));
        Stop(RemainCor);
        if (Object.ActiveInHierarchy) RemainCor = Run(RemainShop());
    }

    public IEnumerator<Wait?> RemainShop()
    {
        for (long now = Web.Timer.Epoch; now < RemainTime; now = Web.Timer.Epoch)
        {
            RemainTxt.Text = RemainText.Clock(RemainTime - now);
            while (Web.Timer.Epoch == now) yield return null;
        }

        // Hidden first, for the list may give this very row to another offer.
        Object.Active = false;
        EventShopBtn.Instance?.UpdatePayments();
    }

    protected override void OnDisabled() => Stop(RemainCor);
}
