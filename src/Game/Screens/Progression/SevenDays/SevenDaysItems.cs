using Engine;

namespace Brix;

/// <summary>The row of one mission of the first seven days.</summary>
public sealed class SevenDaysItems : Component
{
    public required ItemFixed Item { get; init; }
    public required Progress slider { get; init; }
    public required Label sliderText { get; init; }
    public required Label MsgText { get; init; }
    public required Button AcceptBtn { get; init; }
    public required SceneObject FinishObj { get; init; }

    /// <summary>The mission's key in the table, its day, and its place within that day.</summary>
    public int Index { get; private set; }
    public int Group { get; private set; }
    public int Number { get; private set; }

    public void SetData(int group, int index, int number, DictionaryReader row)
    {
        Group = group;
        Index = index;
        Number = number;
        Object.Name = $"{index}";
        Object.Active = true;
        ListReader reward = row.List("보상");
        Item.ShowGoods(reward.String(0, "")!, reward[1]);

        var condition = (DataCondition)row["조건"]!;
        MsgText.Text = condition.ToDisplay();
        sliderText.Text = condition.ProgressString();
        slider.Value = condition.Progress();
        bool claimed = SevenDays.IsClaimed(group, number);
        AcceptBtn.Object.Active = !claimed;
        FinishObj.Active = claimed;
        AcceptBtn.Interactable = !claimed && condition.Progress() >= 1;
    }

    public void OnAcceptBtn() => Press.Send("SetSevenDays", new ListObject { Group, Index, Number });
}
