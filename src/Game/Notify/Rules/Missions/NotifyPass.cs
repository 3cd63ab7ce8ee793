using System.Globalization;
using Brix.Server;
using Engine;

namespace Brix;

/// <summary>Shows a badge of its own while the pass of chapters, of levels or of hours played owes a reward.</summary>
public sealed class NotifyPass : Component
{
    public const string Chapters = "챕터", Levels = "레벨", Time = "접속시간";

    private const long HourSeconds = 3600;

    private readonly PathWatch level, stage, records;
    private Routine? wait;
    private long hours;

    public NotifyPass()
    {
        level = new(UpdateLevel);
        stage = new(UpdateChapters);
        records = new(OnPassUpdate);
    }

    /// <summary>These two paths are on for as long as the component is.</summary>
    public DataReference TargetPassChapters { get; set; }
    public DataReference TargetPassLevel { get; set; }

    /// <summary>Holds a part for each pass, which is on while that one owes something.</summary>
    public required SceneObject NotifyObj { get; init; }

    public bool IsChaptersPass { get; private set; }
    public bool IsLevelPass { get; private set; }
    public bool IsTimerPass { get; private set; }

    private static long HoursPlayed => (Player.User.Dictionary("기록").Long(Time) + Web.Timer.AccessTime) / HourSeconds;

    public void OnPassUpdate()
    {
        UpdateLevel();
        UpdateChapters();
        OnUpdateTimerPass();
    }

    public void UpdateChapters()
    {
        int opened = BlackboardNet.ChapterIndex(BlackboardNet.HexToID(Player.LastStageID, 0));
        IsChaptersPass = Owes(Chapters, Enumerable.Range(0, Math.Min(opened, Tables.Of("Pass").List(Chapters).Count)));
        SetPassCheck();
    }

    public void UpdateLevel()
    {
        IsLevelPass = Owes(Levels, Reached(Levels, Player.User.Long("LV")));
        SetPassCheck();
    }

    public void OnUpdateTimerPass()
    {
        IsTimerPass = Owes(Time, Reached(Time, hours = HoursPlayed));
        SetPassCheck();
    }

    protected override void OnCreated() => OnPassUpdate();

    protected override void OnEnabled()
    {
        Hold(true);
        level.Add("User/LV");
        stage.Add("User/스테이지/오픈");
        records.Add("User/일반패스", "User/골든패스", "User/결제기록");
        wait = Run(AwaitHours());
    }

    protected override void OnDisabled()
    {
        Hold(false);
        level.Clear();
        stage.Clear();
        records.Clear();
        Stop(wait);
    }

    /// <summary>The places of the rewards whose key the progress has reached.</summary>
    private static IEnumerable<int> Reached(string pass, long progress) =>
        Tables.Of("Pass").Dictionary(pass).Keys.Index()
            .Where(reward => long.Parse(reward.Item, CultureInfo.InvariantCulture) <= progress).Select(reward =>
                reward.Index);

    private static bool Owes(string pass, IEnumerable<int> rewards)
    {
        DictionaryReader shop = Tables.Of("Shop");
        bool bought = Player.User.Dictionary("결제기록").Keys.Any(id => PassRules.IsBought(Player.User, shop, pass, id));
        return rewards.Any(reward => RewardMask.IsOwed(pass, 0, reward, bought));
    }

    /// <summary>It stands on the main screen all day, and nothing announces an hour played.</summary>
    private IEnumerator<Wait?> AwaitHours()
    {
        var second = new Wait.RealSeconds(1);
        while (true)
        {
            yield return second;
            if (hours != HoursPlayed) OnUpdateTimerPass();
        }
    }

    private void SetPassCheck()
    {
        NotifyObj.Active = IsChaptersPass || IsLevelPass || IsTimerPass;
        NotifyObj.Find(Chapters)!.Active = IsChaptersPass;
        NotifyObj.Find(Levels)!.Active = IsLevelPass;
        NotifyObj.Find(Time)!.Active = IsTimerPass;
    }

    private void Hold(bool on)
    {
        Notifications.Instance?.Turn(on, TargetPassChapters.Keys);
        Notifications.Instance?.Turn(on, TargetPassLevel.Keys);
    }
}
