using Brix;
using Engine;

namespace Game.Tests.Screens.Progression.Missions;

public sealed class RouletteTests : ClaimTest
{
    private const long Rest = 1800;

    private static RoulettePopup Popup => Doors.Get<RoulettePopup>("Roulette");

    /// <summary>The pin stands above the wheel's middle.</summary>
    private static ItemFixed UnderPin => Popup.Itmes.MaxBy(prize => prize.Transform.Position.Y)!;

    [Fact]
    public void The_wheel_stops_on_what_was_paid_rests_between_spins_and_is_refilled_at_midnight()
    {
        Play.Open("Roulette");
        Spin("Spin", end: () => SteppedGame.Until(() => Popup._eRoulette != RoulettePopup.eRoulette.Play, "the wheel"));
        Play.Skip(150);
        Assert.Matches(@"^27:[12]\d$", Read(Popup.Button));
        Play.Tap("Roulette/Close");
        Assert.False(Doors.IsOpen("Roulette"));

        Play.Open("Roulette");
        Assert.False(IsLive("Spin"));
        Play.Skip(Rest);
        Spin("Spin", end: () => Play.Tap("Spin"));
        Play.Skip(Rest);
        Spin("Spin", end: () => Play.Tap("Roulette/Close"));
        Assert.Equal((true, false), (Doors.IsOpen("Roulette"), IsLive("AdSpin")));
        Assert.Matches(@"\b\d\d:\d\d\b", Read(Popup.AdsButton));

        Play.Set("룰렛/광고보기", 1L);
        Play.Skip(Rest);
        Spin("AdSpin", end: () => Play.Tap("AdSpin"));
        Play.Skip(Rest);
        Assert.Equal(("STOP", false), (Read(Popup.Button), IsLive("Spin")));
        Play.Restart();
        Play.Open("Roulette");
        Assert.Equal(("STOP", false), (Read(Popup.Button), IsLive("Spin")));
        Play.Skip(Day);
        Assert.Equal(("START", true), (Read(Popup.Button), IsLive("Spin")));
    }

    [Fact]
    public void The_top_bar_keeps_its_jewels_until_the_wheel_stands()
    {
        Play.Set("보석", 100L);
        Play.Open("Roulette");
        Play.Tap("Spin");
        Play.Set("보석", 777L);
        SteppedGame.PressKey(Key.Escape);
        SteppedGame.Pass(40);
        Assert.Equal("100", Jewels());
        Assert.DoesNotContain("끝낼까요", SteppedGame.Words);
        Play.Tap("Spin");
        SteppedGame.Pass(40);
        Assert.Equal("777", Jewels());

        static string Jewels() =>
            Engine.Scenes.Find("/TopBar")!.GetAllBelow<CountUp>().Last().Object.Get<Label>()!.Text;
    }

    private void Spin(string button, Action end)
    {
        Dictionary<string, long> before = Popup.Itmes.Select(prize => prize.Object.Name).Distinct()
            .ToDictionary(goods => goods, goods => Player.User.Long(goods));
        Play.DoubleClick(button);
        SteppedGame.Pass(30);
        Assert.Equal((RoulettePopup.eRoulette.Play, false), (Popup._eRoulette, Doors.IsOpen("Reward")));
        Assert.False(Popup.Watchads.icon!.Object.ActiveInHierarchy);
        end();
        CloseReward();
        string won = UnderPin.Object.Name;
        Assert.Equal(UnderPin.text!.Text, $"{Player.User.Long(won) - before[won]}");
    }
}
