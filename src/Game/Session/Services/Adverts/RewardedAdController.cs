using Engine;

namespace Brix;

/// <summary>The buttons of a panel on which adverts are tried out, beside those of the game.</summary>
public sealed class RewardedAdController : Component
{
    private IRewardedAd? ad;

    /// <summary>The provider's name for adverts that count for nobody.</summary>
    public string testUnit { get; set; } = "test";

    /// <summary>Where the shared text is found.</summary>
    public DataReference shareText { get; set; } = DataReference.Parse("String/화면/글/공유");

    public void Init() =>
        ConsentFlow.Run(
            () => PlatformServices.Adverts?.Initialize(() => { }), fault =>
                Log.Error($"The consent form failed: {fault}", Object));

    public void ShowSdkAd() => Advertising.Instance?.ShowReward("11", null);

    public void ShowAd()
    {
        if (ad is { CanShow: true })
        {
            ad.Show(() => { });
            return;
        }
        ad?.Destroy();
        ad = null;
        PlatformServices.Adverts?.Load(testUnit, loaded => (ad = loaded)?.Show(() => { }));
    }

    public void LoadAd() => PlatformServices.Adverts?.Inspect(() => { });

    public void InAppOpen() => Run(Share());

    public void GDPRReset() => PlatformServices.Consent.Reset();

    protected override void OnDestroyed() => ad?.Destroy();

    private IEnumerator<Wait?> Share()
    {
        yield return Wait.EndOfFrame;
        DeviceServices.Sharing.Share(shareText.Get(""));
    }
}
