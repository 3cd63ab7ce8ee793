using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix.UI;

/// <summary>Puts the chest's level and the opener of chests on the side button.</summary>
internal sealed class ChestFixture : Fixture
{
    public override void Install(MainScreen main)
    {
        SceneObject button = main.Control("Chest");
        button.Find("Line/Picture")!.Holding(
            Tag("").Height(34).Padded(new(8, 0, 8, 2)).Pin(.5f, 1, 0, 6).Fitted(height: false).Get(out Label level));
        button.Add(new NotifyRewardBox { RewardLvText = level, target = DataReference.Parse("Chest/Exp") });
        button.Add(new ChestCount { Caption = main.Caption("Chest").Object });
    }
}
