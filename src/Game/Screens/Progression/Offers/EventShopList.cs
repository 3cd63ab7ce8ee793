using Engine;

namespace Brix.UI;

/// <summary>Lists the surprise offers that run; it closes when there is none.</summary>
public sealed class EventShopList : Component
{
    public List<EventShopItem> Items { get; } = [];

    /// <summary>The hidden blueprint of the rows.</summary>
    public required SceneObject Item { get; init; }

    /// <summary>Releasing it closes the list.</summary>
    public required BrixObject brixObj { get; init; }

    public string[] EventShopKeys { get; private set; } = [];
    public required Label TitleTxt { get; init; }

    public void OnReset()
    {
        Offer[] running = [.. Offer.All.Where(offer => offer.Runs)];
        while (Items.Count < running.Length) Items.Add(Item.Clone(Item.Parent).Get<EventShopItem>()!);

        // A row that stays is never switched off in between: it would stop waiting for its purchase.
        for (int i = 0; i < Items.Count; i++)
        {
            if (i < running.Length) Items[i].SetData(running[i].Row, running[i].End);
            else Items[i].Object.Active = false;
        }

        if (running.Length == 0) OnClose();
    }

    public void OnShopResult()
    {
        if (Alive) EventShopBtn.Instance?.UpdatePayments();
    }

    public void OnClose() => brixObj.Release();

    protected override void OnEnabled()
    {
        TitleTxt.Text = Words.Of("키워드/핫딜패키지리스트");
        if (EventShopKeys.Length == 0) EventShopKeys = [.. Offer.Rows.Select(row => row.String("ID", "")!)];
        if (Offer.All.Any(offer => offer.Runs)) OnReset();
    }

    // An empty list closes only now: whoever spawns it would switch it on again.
    protected override void OnStarted() => OnReset();
}
