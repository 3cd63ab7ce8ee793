using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;
using static Brix.MissionParts;
using static Brix.Widgets;

namespace Brix;

/// <summary>
/// The page of the first seven days: their tabs over the bar of the days passed, and one day's missions.
/// </summary>
internal sealed class SevenDaysDoor() : PageDoor("SevenDays", host: "Missions", order: 2, title: "화면/탭/7일")
{
    public override string[] Dots => ["Mission/Seven"];

    public override SceneObject Build()
    {
        SceneObject[] dots = [.. Enumerable.Range(0, SevenDays.Days).Select(_ => Dot().Hidden())];
        SceneObject[] tabs = [.. dots.Select(DayTab)];
        SceneObject page = Column(Look.Space.Gap,
            Scenery("meadow", ("hero_sleepy", "archer"), 420, Display("").Get(out Label day), Words.Of("미션/7일설명")),
            Panel(
                SubTabs(tabs).Evenly().Height(Look.Space.Touch),
                Line(Look.Space.Gap,
                    Small(Words.Of("미션/지난날")).Unbroken(),
                    Bar(BarColor.Gold, 0).GrowX().With<BarProgress>(_ => { }).Get(out Progress passed))
                    .Aligned(0, .5f)),
            Scroll(RowGap, SceneObject.Template(DayRow).Get(out SceneObject row))).Grow();

        SevenDays screen = page.Add(new SevenDays
        {
            DaySlider = passed,
            ItemTemplate = row,
            SelectDayText = day,
            RedDots = dots,
            DayToggles = [.. tabs.Select(tab => tab.Get<ToggleInteractable>()!)],
            DyaTexts = [.. tabs.Select(tab => tab.GetBelow<Label>()!)],
        });
        foreach ((int index, Toggle tab) in screen.DayToggles.Index()) tab.Changed.Bind(_ => screen.OnDaySelect(index));
        page.Add<DayChange>().onNewDay.Bind(() => screen.UpdateSevenDays(null));
        return page;
    }

    private static SceneObject DayTab(SceneObject dot, int day)
    {
        SceneObject tab = SubTab("").Named($"Day{day}").Padded(new(Look.Space.Tight, 0)).Aligned(.5f, .5f).Holding(
            Icon("lock", 32, Look.Color.TextOff).Pin(.5f, 1, 0, 14).Hidden().Get(out SceneObject locked),
            // Above the name, which may fill the tab's width.
            dot.Pin(1, 0, 0, -22));
        tab.Get<ToggleInteractable>()!.disableObject = locked;
        return tab.WhenLocked(() => Toast.Show(Words.Of("미션/열리는날", Words.Day(day))));
    }

    private static SceneObject DayRow()
    {
        SceneObject part = RewardRow(
            out Goal goal, out ItemFixed reward,
            Collect().TakenByEnter().Get(out Button collect), out SceneObject done).Height(228);
        SevenDaysItems row = part.Add(new SevenDaysItems
        {
            MsgText = goal.Name,
            slider = goal.Bar,
            sliderText = goal.Count,
            Item = reward,
            AcceptBtn = collect,
            FinishObj = done,
        });
        collect.Clicked.Bind(row.OnAcceptBtn);
        return part;
    }
}
