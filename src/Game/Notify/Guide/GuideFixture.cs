using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

/// <summary>The guide bar as it looks, and what it is tied to. The whole bar is one button.</summary>
internal sealed class GuideFixture : Fixture
{
    public const string Target = "Guide";

    private const float RewardSize = 68, CountWidth = 150, CaptionWidth = 204;

    public override void Install(MainScreen main)
    {
        SceneObject part = Row(
            Layers(
                Icon("gem", RewardSize).Pin(.5f, .5f, 0, -10).Get(out Image gem),
                Small("", Look.Color.TextMain).Heavy().Halo().Center()
                    .Unbroken().AlongBottom(0, 36).Get(out Label amount))
                .Size(Look.Space.Touch).Get(out SceneObject prize),
            Column(4,
                Body("").Heavy().Unbroken().Named("Goal").Get(out Label goal),
                Line(Look.Space.Gap,
                    Bar(BarColor.Leaf, 0, 24).GrowX().Get(out BarFill fill),
                    Small("").Unbroken().AtLeast(CountWidth).Named("Count").Get(out Label count))
                    .Get(out SceneObject way)).GrowX(),
            Layers(
                Face("button_secondary", Word("바로가기", Look.Color.TextMain)).Get(out SceneObject go),
                Face("button_primary", Word("받기", Look.Color.TextOnGold)).Hidden().Get(out SceneObject claim))
                .Size(CaptionWidth, 80))
            .Named("Guide").Cover();

        NotifyMissions bar = part.Add(new NotifyMissions
        {
            target = DataReference.Parse(Target),
            icon = gem,
            reward = amount,
            progress = count,
            text = goal.Object.Add(new TextMargins { textMesh = goal }),
        });
        part.Add<MissionRecord>();
        GuideLead lead = main.Keep(nameof(GuideLead)).Add<GuideLead>();

        part.Clickable(bar.CheckMission).Get(out ButtonInteractable button);
        bar.onBegin.Bind(MissionRecord.Recored);
        bar.onOpen.Bind(_ => lead.Lead(bar.condition!));
        bar.onProgress.Bind(fraction => fill.Value = fraction);
        bar.onClear.Bind(cleared =>
        {
            lead.End();
            // There is nothing to do for it yet.
            prize.Active = way.Active = !bar.AwaitsChapter;
            go.Active = !cleared && !bar.AwaitsChapter;
            claim.Active = cleared;
            if (cleared) Swell.Play(claim, "count_up");
        });

        bar.onPaid.Bind(call => main.Collect(new(call, ""), gem.Object));
        // The hand that collects is not led away by the mission that comes next.
        bar.onPaid.Bind(_ => button.Pause());

        var onBuffMission = new SceneEvent();
        onBuffMission.Bind(MissionRecord.CheckRemoveAdsOnBuffMission);
        bar.events.Add(new("버프", NotifyMissions.Trigger.Progress, onBuffMission));
        Doors.onOpened.Bind(door =>
        {
            if (door != "Settings" || !bar.AsksForAccount) return;
            bar.SetAccontMissionButton(Controls.Find(Doors.ScreenOf(door)!, "Link").OfType<Button>().Single());
        });

        foreach (GuideRoute route in GuideRoutes.All)
            if (route.Entrance is { } entrance) main.Control(entrance).Dotted(route.Dot);
        part.Under(main.GuideBar);
    }

    private static SceneObject Word(string key, Color color) =>
        Body("", color).Heavy().Unbroken().Saying("String/화면/버튼/" + key);

    /// <summary>Looks like a button, but is none.</summary>
    private static SceneObject Face(string frame, SceneObject word) =>
        Box(Color.White).With<Image>(i => i.Sprite = Content.Sprite("look/ui/" + frame))
            .Holding(word.Center().Cover(new(0, 0, 0, 8))).Cover();
}
