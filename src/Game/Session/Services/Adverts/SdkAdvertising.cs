namespace Brix;

/// <summary>Shows the adverts of the platform's provider, and keeps the next one ready.</summary>
public sealed class SdkAdvertising : Advertising
{
    private IRewardedAd? ad;
    private int loads;
    private bool isAwaited;

    /// <summary>The provider's name for the place where adverts are shown.</summary>
    public string Android_Key { get; set; } = "";

    public override bool Ready => ad is { CanShow: true };

    public override void ShowReward(string id, Action<Result>? onResult)
    {
        base.ShowReward(id, onResult);
        if (ad is not null)
        {
            ShowAd();
            return;
        }
        isAwaited = true;
        LoadRewardedAd();
    }

    public void TestAds() => ShowReward("", null);

    public static void GDPRReset() => PlatformServices.Consent.Reset();

    protected override void OnStarted() => ConsentFlow.Run(() => PlatformServices.Adverts!.Initialize(LoadRewardedAd));

    protected override void OnDestroyed()
    {
        ad?.Destroy();
        base.OnDestroyed();
    }

    private void LoadRewardedAd()
    {
        ad?.Destroy();
        ad = null;
        int load = ++loads;
        PlatformServices.Adverts!.Load(Android_Key, loaded =>
        {
            // Another load has been asked for since, and answers for both.
            if (load != loads || !Alive) loaded?.Destroy();
            else Take(loaded);
        });
    }

    private void Take(IRewardedAd? loaded)
    {
        bool isShown = isAwaited;
        isAwaited = false;
        if (loaded is null)
        {
            OnNotAds.Raise(true);
            if (isShown) OnResult(Result.Error);
            return;
        }
        ad = loaded;
        loaded.Opened = () => OnResult(Result.Open);
        loaded.Closed = () =>
        {
            LoadRewardedAd();
            // The reward is on its way through the same queue, and comes first.
            BehaviourManager.FixedOnceUpdate += () => OnResult(Result.Close);
        };
        loaded.Failed = () =>
        {
            LoadRewardedAd();
            OnResult(Result.Close);
        };
        if (isShown) ShowAd();
        OnNotAds.Raise(false);
        OnLoaded();
    }

    private void ShowAd()
    {
        if (!Ready) OnResult(Result.Error);
        else ad!.Show(() => BehaviourManager.FixedOnceUpdate += () => OnResult(Result.Complete));
    }
}
