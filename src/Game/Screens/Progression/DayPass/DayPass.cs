using System.Globalization;
using Brix.Q5;
using Brix.Server;
using Brix.UI;
using Engine;
using static Brix.PassSubPopup;

namespace Brix;

/// <summary>
/// The calendar pass that is open when the page is made: one more row is reached on every day until it closes.
/// </summary>
public sealed class DayPass : Component
{
    public const string Key = "DayPass";

    private const string Claimed = "일일";

    private long id, closes;

    public Pass PassData { get; private set; }
    public required ScrollRectPosition ScrollRectPos { get; init; }

    /// <summary>The hidden blueprint of a row.</summary>
    public required SceneObject PassObj { get; init; }
    public required Label RemainTxt { get; init; }

    /// <summary>Its entry 0 is the product popup.</summary>
    public required AddressableSpawn Spawn { get; init; }

    /// <summary>Claims all.</summary>
    public required Button Btn { get; init; }
    public required Product Product { get; init; }
    public int Max { get; private set; }

    /// <summary>Raised after every refresh.</summary>
    public SceneEvent onUpdated { get; } = new();

    /// <summary>A golden track that is paid for opens only when its letter is collected.</summary>
    public static bool IsInMail =>
        LetterBox.Mail.Keys.Any(letter => LetterBox.Mail.Dictionary(letter).List("보상").Contains("패스_일일"));

    public bool IsBought => Record.List("구입").Contains(id);

    /// <summary>The last day that somebody gets to who buys the pass now and comes every evening.</summary>
    public long Reach => Math.Min(
        Max,
        Record.Long("진행단계") + 1 + Passes.Long("골든패스보상")
            + Math.Max(0, Web.Timer.TotalLocalDays(closes) - 1 - Web.Timer.TotalLocalDays(Web.Timer.Epoch)));

    /// <summary>The player's record, and the id in it: -1 while no pass is open.</summary>
    internal static DictionaryReader Record => Player.User.Dictionary("일일패스");
    internal static long Current => Record.Long("ID", -1);

    internal static DictionaryReader Passes => Tables.Of(Key);

    private PathWatch Watch => field ??= new(UpdateDayPass);

    public void UpdateDayPass(object? _) => Refresh();

    public void OnInAppBtn() => Spawn.SpawnObject(0).Get<ProductPopup>()!.SetDailyPass(Product.ID);

    public void OnAllAcceptBtn() => Press.Send("SetAllDayPassReward");

    public IEnumerator<Wait?> RemainTime()
    {
        for (long left, shown = 0; (left = closes - Web.Timer.Epoch) > 0; shown = left)
        {
            if (left != shown) RemainTxt.Text = RemainText.GetRemain(left);
            yield return null;
        }
        RemainTxt.Text = RemainText.Clock(0);
        Product.Object.Active = false;
    }

    /// <summary>A pass's entry of the table; an empty one for an id that has none.</summary>
    internal static DictionaryReader Entry(long id) => Passes.Dictionary(id.ToString(CultureInfo.InvariantCulture));

    protected override void OnCreated()
    {
        id = Current;
        ListReader rewards = Entry(id).List("보상");
        Max = rewards.Count;
        closes = Entry(id).List("오픈").Long(1);
        Product.ID = Product.id;
        PassData = Pass.Build(PassObj, Key, Product.ID,
            [.. Enumerable.Range(0, Max).Select(i => ($"{i}", rewards.List(i)))]);
        // The first step is the first day.
        for (int i = 0; i < Max; i++) PassData.Number[i].Text.Text = Words.Of("패스/일일/단계", i + 1);
        if (Max > 0) ScrollRectPos.SetLeftPosition(PassData.Get(Math.Max(0, Refresh()), IsGolden: false));
    }

    protected override void OnEnabled()
    {
        Refresh();
        Run(RemainTime());
        Watch.Add("User/" + General, "User/" + Golden, "User/일일패스", "Letterbox");
    }

    protected override void OnDisabled() => Watch.Clear();

    /// <summary>Gives the first row that can be claimed or is still to come; -1 when all is done.</summary>
    private int Refresh()
    {
        // The rows are those of one pass: they offer nothing once another has begun.
        bool open = id >= 0 && id == Current;
        bool bought = IsBought;
        long step = open ? Record.Long("진행단계") : -1;
        (uint general, uint golden) = open
            ? (Claims(General, Claimed, (int)id), Claims(Golden, Claimed, (int)id))
            : default;
        int first = -1;
        bool any = false;
        for (int i = 0; i < Max; i++)
        {
            bool reached = i <= step, taken = RewardMask.Has(general, i), goldenTaken = RewardMask.Has(golden, i);
            bool claimable = reached && (!taken || bought && !goldenTaken);
            if (first < 0 && (claimable || !reached)) first = i;
            any |= claimable;
            PassData.Set(i, taken, goldenTaken, reached, bought);
        }
        Btn.Interactable = any;
        Product.Object.Active = open && !bought && !IsInMail && Web.Timer.Epoch < closes;
        onUpdated.Raise();
        return first;
    }
}
