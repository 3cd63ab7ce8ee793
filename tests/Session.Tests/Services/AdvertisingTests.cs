/*
 * Checks how the advertising components bring a reward to whoever asks and to the server. Provider
 * and Advert stand in for the platform's adverts: the first answers requests to load, the second
 * keeps the callbacks for the test to raise. What listeners are told gathers in heard, both from
 * OnNotAds and from the caller's own callback, so its order shows who was told when.
 */
using Brix;
using Engine;
using Game.Tests.Session;
using static Brix.Advertising;
using static Play.Panels;

namespace Game.Tests.Services;

public class AdvertisingTests : SessionTest
{
    private readonly List<string> heard = [];

    /// <summary>
    /// The provider has to be set before this call, since the component asks for its first advert
    /// within these frames.
    /// </summary>
    private T Add<T>() where T : Advertising, new()
    {
        Login();
        T adverts = new SceneObject("Adverts").Add<T>();
        adverts.OnNotAds.Add(none => heard.Add(none ? "none" : "loaded"));
        Frame(3);
        return adverts;
    }

    private void Hear(Result result) => heard.Add($"{result}");

    [Theory]
    [InlineData("earned closed", "loaded, Complete, Close", "출석")]
    [InlineData("closed", "loaded, Close", "")]
    [InlineData("failed", "loaded, Close", "")]
    public void A_player_watches_an_advert_or_leaves_it(string course, string expected, string watched)
    {
        var advert = new Advert();
        PlatformServices.Adverts = new Provider { Next = advert };
        SdkAdvertising adverts = Add<SdkAdvertising>();
        Assert.True(adverts.Ready);
        adverts.ShowReward("출석", Hear);
        heard.Clear();
        // The delegates are null until the component has shown the advert and bound them, so a
        // step that comes too early throws.
        foreach (string step in course.Split(' '))
            (step switch { "earned" => advert.Earned, "closed" => advert.Closed, _ => advert.Failed })!();
        Frame(3);
        // The order is free except for the last entry: the next advert may load before or after
        // the result, but Close ends it.
        Assert.Equal(expected.Split(", ").Order(), heard.Order());
        Assert.Equal(expected.Split(", ")[^1], heard[^1]);
        Assert.Equal(watched, Stored.Dictionary("광고", true).String("ID", ""));
        // The start is stored in each course, the ID above only once the reward is earned.
        Assert.True(Stored.Dictionary("광고", true).Long("시작") > 0);
        Assert.Null(adverts.CallbackResult);
    }

    [Fact]
    public void Only_who_asks_hears_that_there_is_no_advert()
    {
        var provider = new Provider();
        PlatformServices.Adverts = provider;
        SdkAdvertising adverts = Add<SdkAdvertising>();
        Assert.Equal(["none"], heard);
        Assert.False(adverts.Ready);

        adverts.ShowReward("룰렛", Hear);
        // Asking tries to load again, hence the second "none", and only the caller hears "Error".
        Assert.Equal(["none", "none", "Error"], heard);

        // Two who ask while an advert is on its way: the later one sees it, once.
        provider.Delay = true;
        adverts.ShowReward("룰렛", _ => Assert.Fail("Another took its place."));
        adverts.ShowReward("출석", Hear);
        // An answer must not lead to another load at once: that would add to Waiting during the
        // loop and throw.
        foreach (Action<IRewardedAd?> answer in provider.Waiting) answer(null);
        Assert.Equal(["none", "none", "Error", "none", "Error"], heard);
    }

    [Fact]
    public void Without_adverts_the_reward_comes_at_once()
    {
        InstantAdvertising adverts = Add<InstantAdvertising>();
        adverts.ShowReward("출석", Hear);
        // No frame passes before this check, so the result comes within ShowReward itself.
        Assert.Equal(["Complete"], heard);
        Frame(3);
        Assert.Equal("출석", Stored.Dictionary("광고", true).String("ID", ""));
        Assert.Equal("", adverts.ID);
        Assert.Equal(2, Transport.Sent.Count);
    }

    private sealed class Provider : IAdverts
    {
        public bool Delay { get; set; }
        public IRewardedAd? Next { get; init; }
        public List<Action<IRewardedAd?>> Waiting { get; } = [];
        public void Initialize(Action ready) => ready();
        public void Inspect(Action closed) => closed();

        /// <summary>
        /// Next is handed out again at each load, so the same advert is ready once more after it
        /// closes.
        /// </summary>
        public void Load(string unit, Action<IRewardedAd?> loaded)
        {
            if (Delay) Waiting.Add(loaded);
            else loaded(Next);
        }
    }

    private sealed class Advert : IRewardedAd
    {
        public bool CanShow => true;
        public Action? Earned { get; private set; }
        public Action? Opened { get; set; }
        public Action? Closed { get; set; }
        public Action? Failed { get; set; }
        /// <summary>
        /// Shows nothing and only keeps the callback; the test decides when the reward is earned.
        /// </summary>
        public void Show(Action earned) => Earned = earned;
        public void Destroy() { }
    }
}
