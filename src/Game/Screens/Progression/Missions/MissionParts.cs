using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;
using static Brix.Widgets;

namespace Brix;

/// <summary>What the four pages of missions are made of.</summary>
internal static class MissionParts
{
    public const float RowGap = 12;
    private const float ActionWidth = 208, CountWidth = 140;

    /// <summary>The pieces of a row that every kind of mission writes.</summary>
    public readonly record struct Goal(Label Name, Progress Bar, Label Count);

    /// <summary>
    /// A mission's name above its bar, and at its end the place that its buttons and its mark take in turns.
    /// </summary>
    /// <param name="lead">Stands before the name.</param>
    /// <param name="beside">Stands on the name's line, at its end.</param>
    /// <param name="pays">Stands behind the bar.</param>
    public static SceneObject MissionRow(
        out Goal goal, SceneObject? lead, SceneObject? beside, SceneObject? pays, params SceneObject?[] actions)
    {
        SceneObject row = Row(
            lead,
            Column(Look.Space.Tight,
                Line(Look.Space.Gap,
                    Heading("").GrowX().Get(out Label name),
                    beside),
                Line(Look.Space.Gap,
                    Bar(BarColor.Sky, 0, 28).With<GoalBar>(_ => { }).GrowX().Get(out Progress bar),
                    Small("").Heavy().Unbroken().AtLeast(CountWidth).Get(out Label count),
                    pays)).GrowX(),
            Layers(actions).Size(ActionWidth, 96));
        goal = new(name, bar, count);
        return row.Hidden();
    }

    /// <summary>The row of a mission that pays one kind of goods.</summary>
    public static SceneObject RewardRow(
        out Goal goal, out ItemFixed reward, SceneObject collect, out SceneObject done) =>
        MissionRow(out goal,
            FixedCell().Get(out reward),
            null,
            null,
            collect,
            Done().Get(out done));

    /// <param name="golden">
    /// Not in a list where many may be due at once: there the button for all is the golden one.
    /// </param>
    public static SceneObject Collect(bool golden = true)
    {
        string text = Words.Of("화면/버튼/받기");
        return Action(golden ? Primary(text) : Secondary(null, Heading(text, Look.Color.GoldText)))
            .Named("Collect").Excusing("미션/아직");
    }

    public static SceneObject Action(SceneObject button) => button.Unbroken().Padded(default);

    public static SceneObject Done() => Icon("check", 64, Look.Color.Good).Pin(.5f, .5f).Named("Done").Hidden();

    /// <summary>Rows that scroll, above the button that collects them all.</summary>
    /// <param name="nothing">Why it is off; see <see cref="Widgets.Excusing(SceneObject, Func{string})"/>.</param>
    public static SceneObject ListWithAll(SceneObject template, Func<string> nothing, out Button all) =>
        Column(Look.Space.Gap,
            Scroll(RowGap, template).With<StartsAtTop>(_ => { }),
            Primary(Words.Of("화면/버튼/모두받기")).Named("All").Height(104).Excusing(nothing).TakenByEnter()
                .Get(out all)).Grow();

    /// <summary>The pieces of a row whose mission counts some number of the player's.</summary>
    public readonly record struct Counted(Goal Goal, ItemFixed Reward, Button Collect, SceneObject Done);

    /// <summary>A page with a row for each entry of a table whose missions count some number of the player's.</summary>
    /// <param name="makeList">Makes the page's behaviour from the blueprint of a row and the button for all.</param>
    /// <param name="makeRow">Makes the behaviour of a row from its pieces.</param>
    public static SceneObject CountedPage<TRow>(
        float rowHeight, Func<TRow, Button, CountedMissions<TRow>> makeList, Func<Counted, TRow> makeRow)
        where TRow : CountedMission
    {
        SceneObject page = ListWithAll(
            SceneObject.Template(MakeRow).Get(out TRow template), () => "미션/받을것없음", out Button all);
        CountedMissions<TRow> list = page.Add(makeList(template, all));
        all.Clicked.Bind(list.OnAllAppectBtn);
        return page;

        SceneObject MakeRow()
        {
            SceneObject part = RewardRow(
                out Goal goal, out ItemFixed reward,
                Collect(golden: false).Get(out Button collect), out SceneObject mark);
            TRow row = part.Add(makeRow(new(goal, reward, collect, mark)));
            collect.Clicked.Bind(row.OnAppectBtn);
            return part.Height(rowHeight);
        }
    }
}
