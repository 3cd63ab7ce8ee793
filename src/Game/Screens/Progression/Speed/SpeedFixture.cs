using Brix.Kit;
using Brix.UI;
using Engine;
using static Brix.Kit.Parts;

namespace Brix.Q5;

/// <summary>Lets the side button of the speed-up play its advert, and tell in gold how long the speed lasts.</summary>
internal sealed class SpeedFixture : Fixture
{
    public override void Install(MainScreen main)
    {
        StagePlay play = StagePlay.Instance!;
        SceneObject button = main.Control("Speed"), picture = button.Find("Line/Picture")!;
        picture.Holding(
            Layers(
                TagGold("").Height(36).Pin(.5f, 1).Fitted(height: false).Get(out Label time))
                .Named("Running").Cover().Get(out SceneObject running));
        time.Object.Parent!.Get<Graphic>()!.Hit = false;

        GameDoubleSpeed speed = null!;
        button.Advertised("배속", () =>
        {
            play.SendGameSpeed();
            speed.OnResultAds();
            if (Options.광고제거) Toast.Show(Words.Of("모험/광고없이"));
        }).Get(out WatchAds advert);

        // The button's mark is laid out by nobody, and belongs in the picture's corner.
        advert.icon!.Object.Under(picture).Size(36).Pin(1, 0, -2, 2);
        Toggle state = main.Keep("SpeedState").Add<Toggle>(t =>
        {
            t.ShownOn = running;
            t.Interactable = false;
        });
        speed = button.Add(new GameDoubleSpeed
        {
            AdsToggle = state,
            TimeText = time,
            Caption = main.Caption("Speed").Object,
            Stageplay = play,
            Ads = advert,
        });
        play.onGameSpeed.Bind(speed.SetBuffOnOff);
        play.onGameSpeed.Bind(state.SetQuietly);
    }
}
