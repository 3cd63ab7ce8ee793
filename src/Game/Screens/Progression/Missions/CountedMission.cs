using Engine;

namespace Brix;

/// <summary>
/// The row of a mission that counts some number of the player's, and follows that number while it shows.
/// One that can be claimed moves to the top of its list.
/// </summary>
public abstract class CountedMission : Component
{
    public required Label InfoTxt { get; init; }
    public required ItemFixed Item { get; init; }
    public required Progress MissionProgress { get; init; }
    public required Label MissionTxt { get; init; }
    public required Button Btn { get; init; }

    /// <summary>The table of the missions, and where below the player's "미션" their claims are kept.</summary>
    public string Table { get; set; } = "";
    public string missionkey { get; set; } = "";

    public string id { get; private set; } = "";

    /// <summary>The path whose changes refresh the row, and whether it listens there.</summary>
    public string[] updatekey { get; private set; } = [];
    public bool isupdate { get; private set; }

    public bool Claimable { get; private set; }

    /// <summary>Raised when the row has refreshed itself.</summary>
    public SceneEvent onUpdated { get; } = new();

    /// <summary>Shows an entry of the table; true when it can be claimed.</summary>
    public bool SetData(DictionaryReader row)
    {
        Object.Active = true;
        Object.Name = id = row.String("ID", "")!;
        ListReader reward = row.List("보상");
        InfoTxt.Text = row.String("이름", "")!;
        Item.ShowGoods(reward.String(0, "")!, reward[1]);

        long total = Brix.Table.LongQuery(Data.Root, row.String("대상", "")!);
        return Claimable = Show(row, total, Player.User.Dictionary("미션").Dictionary(missionkey).Long(id));
    }

    public void UpdateCheck(object? _)
    {
        SetData(Tables.Of(Table).Dictionary(id));
        onUpdated.Raise();
    }

    public abstract void OnAppectBtn();

    /// <param name="total">The counted number as it is now.</param>
    /// <param name="record">What the rules have noted of the claims so far.</param>
    protected abstract bool Show(DictionaryReader row, long total, long record);

    /// <summary>
    /// Shows how many whole units of an amount there are on the way to a goal; true when it is reached.
    /// </summary>
    protected bool ShowCount(DictionaryReader row, long amount, long goal)
    {
        long unit = row.Long("단위"), count = unit == 0 ? 0 : Math.Max(amount, 0) / unit;
        bool reached = goal != 0 && count / goal > 0;
        MissionProgress.Value = (float)count / goal;
        MissionTxt.Text = $"{count}/{goal}";
        Btn.Interactable = reached;

        updatekey = row.String("업데이트", "")!.ToCachedKeys();
        Listen(true);
        if (reached) Object.SiblingIndex = 0;
        return reached;
    }

    /// <summary>There is nothing more to count.</summary>
    protected void Retire() => Listen(false);

    protected override void OnDisabled() => Listen(false);

    private void Listen(bool listens)
    {
        if (listens == isupdate) return;
        isupdate = listens;
        if (listens) DataUpdateEvent.Add(UpdateCheck, updatekey);
        else DataUpdateEvent.Remove(UpdateCheck, updatekey);
    }
}
