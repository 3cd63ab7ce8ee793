using Brix.Kit;
using Brix.UI;
using Engine;
using static Brix.Kit.Parts;
using static Brix.MissionParts;

namespace Brix;

/// <summary>The page of the daily missions: the boxes on the bar of the points, and the missions below.</summary>
internal sealed class DailyMissionsDoor() : PageDoor("DailyMissions", host: "Missions", order: 0, title: "화면/탭/일일")
{
    private const float BoxSize = 112, PointHeight = 36, BarHeight = 32, RowHeight = 126;
    private const float Sign = 36, Extra = 48, Picture = 88;

    public override string[] Dots => ["Mission/Day"];

    public override SceneObject Build()
    {
        SceneObject page = Column(Look.Space.Gap).Grow();
        DayMissions screen = null!;
        page.Holding(
            Panel(
                Line(Look.Space.Tight,
                    Icon("star", 44, Look.Color.Gold),
                    Body(Words.Of("미션/점수"), Look.Color.TextSoft).Unbroken(),
                    Heading("", Look.Color.GoldText).Unbroken().Get(out Label points),
                    Small(Words.Of("미션/새상자", Tables.Of("MissionsPoint").Keys.Last())).Unbroken(),
                    Space(),
                    Small("").Unbroken().CountingDown(
                        () => Web.Timer.NextDay, format: left => Words.Of("미션/새날", RemainText.Clock(left)))),
                Layers(
                    Bar(BarColor.Gold, 0).AlongTop((BoxSize - BarHeight) / 2, BarHeight).Get(out BarFill bar),
                    SceneObject.Template(() => PointBox(() => screen)).Get(out SceneObject box))
                    .Height(BoxSize + PointHeight)),
            ListWithAll(
                SceneObject.Template(() => DayRow(() => screen)).Get(out DayMission row),
                () => screen.HasExtras ? "미션/하나씩" : "미션/받을것없음", out Button all));

        screen = page.Add(new DayMissions { jewelryBox = box, mission = row, point = points, allGet = all });
        screen.onUpdatedPoint.Bind(share => bar.Value = share);
        all.Clicked.Bind(screen.MissionConfirmAll);
        page.Add<DayChange>().onNewDay.Bind(screen.Refresh);
        return page;
    }

    private static SceneObject PointBox(Func<DayMissions> screen)
    {
        SceneObject box = Layers(
            Well().AlongTop(0, BoxSize),
            Icon("chest", BoxSize - 24).Pin(.5f, 0, 0, 6),
            Icon("gem", Sign).Named("Goods").Pin(0, 1, 0, -PointHeight),
            Icon("gem", Extra).Named("Extra").Pin(0, 0, -4, -4).Hidden(),
            Small("").Heavy().Halo().Right().Unbroken().Named("Count")
                .AlongBottom(PointHeight, PointHeight, 8).Get(out Label count),
            Small("").Center().Unbroken().Named("Point").AlongBottom(-4, PointHeight),
            Rim(Dot()).AlongTop(0, BoxSize).Hidden().Get(out SceneObject ready))
            .Size(BoxSize, BoxSize + PointHeight).Clickable(() => screen().BoxOpen()).Hidden()
            .Get(out ButtonInteractable button);

        count.Object.Add<TextSerialize>(text =>
            text.textColors.AddRange(new(count, Look.Color.TextOff), new(count, Look.Color.TextMain)));
        box.Excusing(() => screen().IsOpened(box) ? "미션/이미열림" : "미션/점수부족");
        button.onInteractable.Bind(live => ready.Active = live);
        return box;
    }

    private static SceneObject DayRow(Func<DayMissions> screen)
    {
        SceneObject part = MissionRow(out Goal goal,
            Icon("menu_mission", Picture).Get(out Image picture),
            // Beside the name it would break that.
            null,
            Line(Look.Space.Tight,
                Tag("").Hidden().Get(out SceneObject earlier).Get(out Label record),
                Icon("gem", Sign),
                Small("", Look.Color.TextMain).Heavy().Unbroken().Get(out Label jewels),
                Icon("star", Sign, Look.Color.Gold),
                Small("", Look.Color.TextMain).Heavy().Unbroken().Get(out Label points)),
            Action(Secondary(Words.Of("미션/가기"))).Named("Go").Hidden().Get(out Button go),
            Collect().Hidden().Get(out Button collect),
            Action(Secondary(null, Body(Words.Of("미션/한번더")).Heavy())).Named("Again").Hidden().Get(out Button again),
            Done().Get(out SceneObject done)).Height(RowHeight);
        again.Object.Advertised("", () => screen().MissionAdsComplete(part), pressed: false).Get(out WatchAds advert);

        DayMission row = part.Add(new DayMission
        {
            progressBar = goal.Bar,
            progressText = goal.Count,
            Advert = advert,
        });
        foreach (Button button in (Button[])[go, collect, again])
            button.Clicked.Bind(() => screen().MissionConfirm(part));
        row.onDateElapsed.Bind(elapsed =>
        {
            // The tag takes the bar's room.
            earlier.Active = elapsed;
            goal.Bar.Object.Active = !elapsed;
            goal.Count.Object.GrowX(elapsed ? 1 : 0);
        });
        row.onRecorded.Bind(reached =>
        {
            collect.Interactable = reached;
            // Nothing more is counted until that is claimed.
            record.Text = Words.Of(reached ? "미션/지난보상" : "미션/지난기록");
        });
        row.onMission.Bind(mission =>
        {
            picture.Sprite = SpriteAtlasLoader.GetSprite(mission.String("Icon", "")!);
            goal.Name.Text = ((DataCondition)mission["조건"]!).ToDisplay();
            jewels.Text = Numbers.Short(mission.Long("보석"));
            points.Text = Numbers.Short(mission.Long("미션_포인트"));
        });

        SceneObject[] byState = [go.Object, collect.Object, again.Object, done];
        foreach ((int state, SceneObject own) in byState.Index())
        {
            row.events.Add(new((DayMission.State)state, new()));
            row.events[^1].onEvent.Bind(() =>
            {
                foreach (SceneObject action in byState) action.Active = action == own;
                goal.Name.Color = own == done ? Look.Color.TextOff : Look.Color.TextMain;
                screen().UpdateAll();
            });
        }
        return part;
    }
}
