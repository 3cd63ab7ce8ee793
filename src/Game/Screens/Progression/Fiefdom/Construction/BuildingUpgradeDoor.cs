using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;
using static Brix.UI.FiefdomParts;
using static Brix.Widgets;

namespace Brix.UI;

/// <summary>The grade upgrade as it looks: the building now and then, costs and time, and two answers.</summary>
internal sealed class BuildingUpgradeDoor() : Door(Id, DoorKind.Popup)
{
    public const string Id = "BuildingUpgrade";

    private const float PortraitSize = 360;
    private const int MostWorks = 3;

    public override SceneObject Build()
    {
        SceneObject popup = Popup(Word("단계올리기"),
            Line(Look.Space.Edge,
                Grade(Look.Color.TextSoft, out BuildingWork[] nowWorks)
                    .Get(out SpriteSerialize now).Get(out Label nowName),
                Icon("next", 64, Look.Color.Gold),
                Grade(Look.Color.GoldText, out BuildingWork[] thenWorks)
                    .Get(out SpriteSerialize then).Get(out Label thenName)).Aligned(.5f, .5f),
            Well(
                Line(Look.Space.Gap, Amount(56, TextKind.Heading).Hidden().Get(out ItemFixed cost)),
                Duration(48, TextKind.Heading).Get(out Label duration)).Aligned(.5f, .5f).Height(96),
            Line(Look.Space.Gap,
                Secondary(Words.Of("화면/버튼/취소"), () => Doors.Close(Id)).Named("Cancel").Height(104).Grow(),
                Primary(Word("올리기")).Named("Confirm").Height(104).Grow().Get(out Button confirm)));

        CostWatch costs = popup.Add<CostWatch>();
        BuildingUpgrade panel = popup.Add(new BuildingUpgrade
        {
            UpgradeIcons = [now, then],
            NameTxts = [nowName, thenName],
            Works = [nowWorks, thenWorks],
            UpgradeBtn = confirm,
            Itemfixed = cost,
            DurationTxt = duration,
            Costs = costs,
        });
        confirm.Clicked.Bind(panel.OnUpdateBtn);
        confirm.Object.Excusing(() => Cost.Shortage(Estate.Of(panel.TargetKey).StepCosts));
        costs.onTurned.Bind(() => panel.SetUpgrade(panel.TargetKey));
        return popup;
    }

    public override void OpenSample()
    {
        BuildingArchitectureItem.Upgrade.SetUpgrade(Estate.Smithy);
        base.OpenSample();
    }

    private static SceneObject Grade(Color color, out BuildingWork[] works)
    {
        works = [.. Enumerable.Range(0, MostWorks).Select(_ => Work())];
        return Column(Look.Space.Tight,
            Portrait(PortraitSize),
            Heading("", color).Center(),
            Column(0, [.. works.Select(work => work.Object)])).Width(PortraitSize);
    }

    private static BuildingWork Work() =>
        Line(Look.Space.Tight,
            Small("").Unbroken().Get(out Label limit),
            Amount(36, TextKind.Small).Get(out ItemFixed price),
            Icon("next", 24, Look.Color.TextSoft),
            Amount(36, TextKind.Small).Get(out ItemFixed yield)).Aligned(.5f, .5f)
            .Add(new BuildingWork { Limit = limit, Price = price, Yield = yield });
}
