using Brix.Kit;
using Engine;

namespace Brix.UI;

/// <summary>
/// Claims the time away as soon as it starts, and lists the gains in the <see cref="Reward"/> on its object. Now and
/// then an advert adds a further stretch.
/// </summary>
public sealed class OfflineReward : Component
{
    private static readonly Wait second = new Wait.RealSeconds(1);

    private long _UserAdsTime, _AdInterval, _AdCount, gathered;
    private Routine? countdown;

    public required Label OfflineTime { get; init; }

    /// <summary>How much of the longest time that pays it was.</summary>
    public required BarFill Share { get; init; }

    /// <summary>Tells the longest time that pays.</summary>
    public required Label Limit { get; init; }

    /// <summary>Where the text is found into which the time away goes.</summary>
    public DataReference OfflineData { get; set; }
    public DataReference UserOfflineTimeData { get; set; }
    public DataReference OfflineMaxTimeData { get; set; }
    public required Button AdsBtn { get; init; }
    public required Label AdsRemainTimetext { get; init; }

    /// <summary>The further gains need more room; the buttons below them stay.</summary>
    public required SteadyFoot Foot { get; init; }

    internal static DictionaryReader Away => Player.User.Dictionary("오프라인");
    internal static DictionaryReader Limits => Tables.Of("Manager").Dictionary("오프라인");

    /// <summary>Whether time away is left to be claimed, for at least one clear.</summary>
    internal static bool Pays => Away.Long("시간") >= Limits.Long("최소클리어시간");

    private static long Longest => Limits.Long("최대보상시간");
    private Reward Reward => Object.Get<Reward>()!;
    private long Waiting => _UserAdsTime == 0 ? 0 : _UserAdsTime + _AdInterval - Web.Timer.Epoch;

    /// <summary>
    /// Claims what is left when a new pause is more than is paid at once together with it. For a moment that isn't
    /// worth it: the gains would go unseen.
    /// </summary>
    internal static void ClaimBefore(long pause)
    {
        long seconds = Web.Timer.Epoch - pause;
        if (Pays && seconds >= Limits.Long("최소클리어시간") && Away.Long("시간") + seconds > Longest)
            ApiGateway.Instance!.EnqueueEarlier("OfflineRewards", null, pause);
    }

    public bool IsGetAd() => _AdCount > 0 && Waiting <= 0;

    public void OnAdsReward() => Press.Send("OfflineAds", onResult: result =>
    {
        if (!Alive || !EnabledInHierarchy) return;
        Foot.Hold();
        Reward.Add(result);
        ShowTime(gathered + _AdInterval);
        // An advert goes beyond it.
        Limit.Text = "";
        Audio.Play("reward");
        OfferAdvert();
    });

    protected override void OnStarted()
    {
        ShowTime(Math.Min(Away.Long("시간"), Longest));
        Press.Send("OfflineRewards", onResult: result => Reward.Show(result, ""));
        OfferAdvert();
    }

    /// <summary>Reads the bonuses again, as a claim and a new day need it.</summary>
    public void OfferAdvert()
    {
        _UserAdsTime = Away.Long("광고시청");
        _AdInterval = Limits.Long("광고인터벌");
        _AdCount = Away.Long("광고보기");
        Stop(countdown);
        AdsBtn.Interactable = IsGetAd();
        AdsRemainTimetext.Text = RemainText.Minutes(0);
        if (_AdCount > 0 && !IsGetAd()) countdown = Run(CountDown());
    }

    private void ShowTime(long seconds)
    {
        gathered = seconds;
        Share.Value = Math.Min(1, (float)seconds / Longest);
        OfflineTime.Text = Words.Fill(OfflineData.Get(""), TimeSpan.FromSeconds(seconds));
    }

    private IEnumerator<Wait?> CountDown()
    {
        while (Waiting is > 0 and var left)
        {
            // A whole hour would read as no time at all.
            AdsRemainTimetext.Text = RemainText.Minutes(Math.Min(left, _AdInterval - 1));
            yield return second;
        }
        AdsRemainTimetext.Text = RemainText.Minutes(0);
        AdsBtn.Interactable = true;
    }
}
