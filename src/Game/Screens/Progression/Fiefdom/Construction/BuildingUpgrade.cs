using Brix.Core;
using Brix.Kit;
using Engine;

namespace Brix.UI;

/// <summary>
/// Asks before the step that leads a building into its next grade: how it will look and work, and what that takes of
/// goods and time.
/// </summary>
public sealed class BuildingUpgrade : Component
{
    /// <summary>The pictures of this grade and of the next, and their names.</summary>
    public required SpriteSerialize[] UpgradeIcons { get; init; }
    public required Label[] NameTxts { get; init; }

    /// <summary>The lines below them, for the work of this grade and of the next.</summary>
    public required BuildingWork[][] Works { get; init; }

    public required Button UpgradeBtn { get; init; }
    public required ItemFixed Itemfixed { get; init; }
    public ItemFixed[] ItemList { get; private set; } = [];
    public required Label DurationTxt { get; init; }
    public required CostWatch Costs { get; init; }

    public string TargetKey { get; private set; } = "";

    public void SetUpgrade(string key)
    {
        Estate estate = Estate.Of(TargetKey = key);
        Cost[] costs = estate.StepCosts;
        ItemList = Itemfixed.InstantiateSceneObjects(costs.Length, array: ItemList);
        foreach (ItemFixed item in ItemList.Skip(costs.Length)) item.Object.Active = false;
        foreach ((Cost cost, ItemFixed item) in costs.Zip(ItemList))
        {
            item.text!.Color = cost.IsHeld ? Color.White : Look.Color.Bad;
            cost.ShowIn(item);
        }
        UpgradeBtn.Interactable = costs.All(cost => cost.IsHeld);
        Costs.Follow(costs);
        DurationTxt.Text = RemainText.GetRemain(estate.StepSeconds);
        for (int i = 0; i < UpgradeIcons.Length; i++)
        {
            UpgradeIcons[i].Sprite = estate.PictureAt(estate.Grade + i);
            NameTxts[i].Text = estate.NameAt(estate.Grade + i);
            (Cost, Cost, long)[] work = estate.WorkAt(estate.Grade + i);
            for (int line = 0; line < Works[i].Length; line++) Works[i][line].Show(work.ElementAtOrDefault(line));
        }
    }

    public void OnUpdateBtn() => Press.Send("FiefdomUpgrade", TargetKey, _ => Doors.Close(BuildingUpgradeDoor.Id));
}
