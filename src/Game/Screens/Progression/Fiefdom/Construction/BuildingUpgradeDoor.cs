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

    public override SceneObject Build()
    {
        SceneObject popup = Popup(Word("단계올리기"),
            Line(Look.Space.Edge,
                Grade(Look.Color.TextSoft).Get(out SpriteSerialize now).Get(out Label nowName),
                Icon("next", 64, Look.Color.Gold),
                Grade(Look.Color.GoldText).Get(out SpriteSerialize then).Get(out Label thenName)).Aligned(.5f, .5f),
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

    private static SceneObject Grade(Color color) =>
        Column(Look.Space.Tight,
            Portrait(PortraitSize),
            Heading("", color).Center()).Width(PortraitSize);
}
