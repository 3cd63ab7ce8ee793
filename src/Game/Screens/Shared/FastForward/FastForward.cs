using Brix.Core;
using Engine;

namespace Brix.Q5;

/// <summary>Shortens any running job, named by the path of its end, for tickets, an advert or jewels.</summary>
public sealed class FastForward : BrixObject
{
    public const string Address = "Assets/UI/Prefab/FastForward";

    private const int AllTickets = 999;

    private DataReference time;
    private long useTicket;
    private Routine? counting;

    public required Label timeRemaining { get; init; }

    /// <summary>What would be left after the chosen tickets.</summary>
    public required Label timeFastForward { get; init; }
    public required Label fastTicket { get; init; }
    public required Label jewelUse { get; init; }

    /// <summary>Raised when the popup closes, with the seconds that are left.</summary>
    public SceneEvent<long> onFinish { get; } = new();
    public SceneEvent<bool> onJewelEnough { get; } = new();

    /// <summary>With the chosen tickets, and the most that can be chosen.</summary>
    public SceneEvent<long, long> onTicket { get; } = new();

    /// <summary>With the seconds until the next advert; none when it can be had now.</summary>
    public SceneEvent<long> onAdvert { get; } = new();

    /// <summary>The time has run out by itself.</summary>
    public SceneEvent onUpdateZero { get; } = new();

    /// <summary>A payment has left no time.</summary>
    public SceneEvent onComplete { get; } = new();

    public string TimePath { get => time.FullPath; set => time = DataReference.Parse(value); }
    public long HasFastTicket => Player.User.Long("가속티켓");
    public long RemainingTime => Math.Max(0, INumerics.ToLong(time.Value, 0) - Web.Timer.Epoch);

    /// <summary>When the last advert was seen, also in an earlier run.</summary>
    private static long LastAdvert
    {
        get => Preferences.Long("FastForward/" + Account.User);
        set => Preferences.Set("FastForward/" + Account.User, value);
    }

    /// <summary>An advert brings half an hour, and the next one comes when that has passed.</summary>
    private static long UntilAdvert
    {
        get
        {
            long passed = Web.Timer.Epoch - LastAdvert;
            // The clock may have been set back since.
            return passed < 0 ? 0 : Math.Max(0, Seconds("광고가속시간") - passed);
        }
    }

    private static long TicketSeconds => Seconds("타켓가속시간");

    public static FastForward ShowFastForward(string path, Action<long>? onFinish = null)
    {
        var popup = (FastForward)new AssetReference(Address).Spawn(Cache.LocalCanvas?.Object);
        popup.Object.ToBack();
        if (onFinish is not null) popup.onFinish.Add(onFinish);
        popup.TimePath = path;
        return popup;
    }

    public static long JewelUse(long remainingTime) => Covering(remainingTime, Seconds("보석가속시간"));

    public void AddTicket(int add)
    {
        UpdateTicket(useTicket + add);
        UpdateTime(updating: true);
    }

    public void UseTicket() => Pay("가속티켓", useTicket);

    public void UseAds()
    {
        LastAdvert = Web.Timer.Epoch;
        Pay("광고가속", 1);
    }

    public void UseJewel()
    {
        long price = JewelUse(RemainingTime);
        if (Player.User.Long("보석") >= price)
        {
            Pay("보석", price);
            return;
        }
        Toast.Refuse(Words.Of("설명/보석부족"));
        KeyAction.Do("상점이동/보석");
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        counting = Run(Count());
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        if (!BehaviourManager.ApplicationQuit) onFinish.Raise(RemainingTime);
    }

    internal static long Seconds(string unit) => Tables.Of("Manager").Long(unit);

    private static long Covering(long seconds, long each) => (seconds + each - 1) / each;

    private IEnumerator<Wait?> Count()
    {
        UpdateTicket(useTicket + AllTickets);
        UpdateTime(updating: true);
        do
        {
            // It changes with all other countdowns, for one may be in sight beside it.
            long second = Web.Timer.Epoch;
            while (Web.Timer.Epoch == second) yield return null;
            // No ticket is spent on time that has passed meanwhile.
            ChooseTickets(useTicket);
        }
        while (UpdateTime(updating: true));
    }

    private void Pay(string goods, long amount)
    {
        Press.Send("FastForward",
            new DictionaryObject { ["Time"] = TimePath, ["Price"] = new ListObject { goods, amount } });
        if (!Alive) return;
        ChooseTickets(useTicket);
        if (!UpdateTime(updating: false)) Stop(counting);
    }

    private void UpdateTicket(long ticket)
    {
        ChooseTickets(ticket);
        UpdateTime(updating: true);
    }

    private void ChooseTickets(long ticket)
    {
        long most = Math.Clamp(HasFastTicket, 0, Covering(RemainingTime, TicketSeconds));
        useTicket = Math.Clamp(ticket, 0, most);
        fastTicket.Text = $"{useTicket}";
        onTicket.Raise(useTicket, most);
    }

    /// <summary>False when no time is left.</summary>
    private bool UpdateTime(bool updating)
    {
        long remaining = RemainingTime, price = JewelUse(remaining), after = remaining - useTicket * TicketSeconds;
        jewelUse.Text = $"{price:N0}";
        onJewelEnough.Raise(Player.User.Long("보석") >= price);
        onAdvert.Raise(UntilAdvert);
        timeRemaining.Text = RemainText.Countdown(remaining);
        timeFastForward.Text = after <= 0 ? Words.Of("키워드/완료") : RemainText.Countdown(after);
        if (remaining > 0) return true;
        (updating ? onUpdateZero : onComplete).Raise();
        return false;
    }
}
