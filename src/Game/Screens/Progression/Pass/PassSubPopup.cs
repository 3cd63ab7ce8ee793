using System.Globalization;
using Brix.Server;
using Engine;

namespace Brix;

/// <summary>
/// One tab of the passes: rows that are reached by chapters, levels or hours played.
/// Its dot follows the data also while the tab is hidden; its cells only while it shows.
/// </summary>
public sealed partial class PassSubPopup : Component
{
    private const string Chapters = "챕터", Levels = "레벨", Hours = "접속시간";
    private const double HourSeconds = 3600;

    /// <summary>For each row the progress that reaches it.</summary>
    private int[] thresholds = [];

    public Pass PassData { get; private set; }

    /// <summary>The pass's key in the table and in the player's claims.</summary>
    public required string PassKey { get; init; }

    /// <summary>The hidden blueprint of a row.</summary>
    public required SceneObject PassObj { get; init; }

    public string ProductID { get; private set; } = "";
    public required string ShopKey { get; init; }
    public BlackboardNet.UserMask PassMask { get; set; }
    public ScrollView? SR { get; set; }
    public ScrollRectPosition? SrPos { get; set; }

    /// <summary>Active while there is something to claim.</summary>
    public required SceneObject Reddot { get; init; }

    /// <summary>The key of the player's document that moves this pass on.</summary>
    public required string UpdateEvent { get; init; }

    public bool isInit { get; private set; }

    /// <summary>The list scrolls by itself only the first time it shows.</summary>
    public bool isOnces { get; private set; }

    /// <summary>Raised after every refresh.</summary>
    public SceneEvent onUpdated { get; } = new();

    public bool IsBought => Player.User.Dictionary("결제기록").List(ShopKey).Long(0) > 0;

    private double Reached => PassKey switch
    {
        Chapters => BlackboardNet.ChapterIndex(Player.User.Dictionary("스테이지").String("오픈", "")!),
        Levels => Player.User.Long("LV"),
        Hours => (Player.User.Dictionary("기록").Long(Hours) + Web.Timer.AccessTime) / HourSeconds,
        _ => 0,
    };

    public void OnInit()
    {
        ProductID = ShopKey;
        DictionaryReader table = Tables.Of("Pass");
        (string Label, ListReader Rewards)[] rows = PassKey == Chapters
            ? [.. Enumerable.Range(0, table.List(PassKey).Count).Select(i => ($"{i + 1}", table.List(PassKey).List(i)))]
            : [.. table.Dictionary(PassKey).Keys.Select(key => (key, table.Dictionary(PassKey).List(key)))];
        thresholds = [.. rows.Select(row => int.Parse(row.Label, CultureInfo.InvariantCulture))];
        PassData = Pass.Build(PassObj, PassKey, ProductID, rows);
        isInit = true;
        OnPass(null);
    }

    public void OnPass(object? _)
    {
        if (!isInit)
        {
            Reddot.Active = false;
            return;
        }
        bool bought = IsBought;
        double progress = Reached;
        uint general = Claims(General, PassKey, 0);
        uint golden = Claims(Golden, PassKey, 0);
        int claimable = -1, ahead = -1;
        for (int i = 0; i < thresholds.Length; i++)
        {
            bool reached = progress >= thresholds[i], taken = RewardMask.Has(general, i),
                goldenTaken = RewardMask.Has(golden, i);
            if (claimable < 0 && reached && (!taken || bought && !goldenTaken)) claimable = i;
            if (ahead < 0 && !reached) ahead = i;
            if (Object.Active) PassData.Set(i, taken, goldenTaken, reached, bought);
        }
        Reddot.Active = claimable >= 0;
        if (SrPos is not null && Object.Active && !isOnces && thresholds.Length > 0)
        {
            isOnces = true;
            SrPos.SetLeftPosition(PassData.Get(claimable >= 0 ? claimable : ahead, IsGolden: false));
        }
        onUpdated.Raise();
    }

    /// <summary>The hours played are read when the tab is refreshed, not every second.</summary>
    public void OnUpdateTimerPass(long now)
    {
    }

    /// <summary>The claimed rows of a track as letters, 'A' for the first.</summary>
    public List<char> GetDataMask(string passtype, string passkey) =>
        BlackboardNet.MaskToAlphabet(Claims(passtype, passkey, 0));

    internal static uint Claims(string track, string pass, int index) =>
        Player.User.Dictionary(track).List(pass).UInt(index);

    protected override void OnEnabled()
    {
        OnPass(null);
        if (UpdateEvent == Hours) WebTimer.Instance?.onUpdatedSeconds.Add(OnUpdateTimerPass);
        else DataUpdateEvent.Add(OnPass, "User", UpdateEvent);
    }

    protected override void OnDisabled()
    {
        if (UpdateEvent == Hours) WebTimer.Instance?.onUpdatedSeconds.Remove(OnUpdateTimerPass);
        else DataUpdateEvent.Remove(OnPass, "User", UpdateEvent);
    }
}
