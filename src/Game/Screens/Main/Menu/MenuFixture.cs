using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix.UI;

/// <summary>Puts the menu on its side button, and makes the window known in which the game sleeps.</summary>
internal sealed class MenuFixture : Fixture
{
    private const string Address = "Assets/UI/Prefab/SleepMode";
    private const float SliderWidth = 720;

    public override void Install(MainScreen main)
    {
        if (!Loadables.Has(Address)) Loadables.Add(Address, () => SceneObject.Template(SleepWindow));
        main.Control("Menu").Add(new Menu
        {
            sleepWindow = Address,
            CommunityData = DataReference.Parse("Manager/커뮤니티"),
        });
    }

    private static SceneObject SleepWindow()
    {
        SceneObject window = Dim(
            Column(Look.Space.Gap,
                Line(0, Icon("sleep", 128, Look.Color.TextOff)).Aligned(.5f, .5f),
                Display("").Center().Get(out Label time),
                Heading("", Look.Color.TextSoft).Center().Get(out Label stage),
                Body("", Look.Color.TextOff).Center().Saying("String/화면/글/자는동안"))
                .Width(SliderWidth).Pin(.5f, .35f).Fitted(width: false),
            Column(Look.Space.Gap,
                SliderBar(0).Named("Unlock").Get(out Slider slider),
                Body("", Look.Color.TextOff).Center().Saying("String/화면/글/밀어서풀기"))
                .Width(SliderWidth).Pin(.5f, .8f).Fitted(width: false))
            .Tint(Look.Color.Night0).Named("SleepMode");

        Q5.SleepMode sleep = window.Add(new Q5.SleepMode
        {
            TimeText = time,
            StageText = stage,
            UnLockSlider = slider,
            StageString = DataReference.Parse("String/필드표시/절전"),
        });
        slider.Changed.Bind(sleep.SleepModeSlider);
        sleep.onRelease.Bind(window.Add<BrixObject>().Release);
        return window;
    }
}
