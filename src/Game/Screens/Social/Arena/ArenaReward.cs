using Brix.Core;
using Engine;

namespace Brix.Q5;

/// <summary>What each grade of the arena gets, for a day or for a season.</summary>
public sealed class ArenaReward : Component
{
    /// <summary>The template of the rows, with the picture "Grade" and the cell "보상/RewardItem".</summary>
    public required SceneObject ItemObj { get; init; }

    /// <summary>The list in the table "Arena".</summary>
    public string TableKey { get; set; } = "";

    /// <summary>With every row and its grade, once it is filled.</summary>
    public SceneEvent<(SceneObject Row, int Grade)> onRow { get; } = new();

    protected override void OnStarted()
    {
        ListReader grades = Tables.Of("Arena").List(TableKey);
        SceneObject[] rows = ItemObj.InstantiateSceneObjects(grades.Count);
        for (int grade = 0; grade < grades.Count; grade++)
        {
            SceneObject row = rows[grade];
            ListReader goods = grades.List(grade);
            row.Find("Grade")!.Get<Image>()!.Sprite = UserIcon.GetGradeSprite(grade);
            Item[] cells = row.Find("보상/RewardItem")!.Get<Item>()!.InstantiateSceneObjects(goods.Count / 2);
            for (int i = 0; i < goods.Count / 2; i++)
                cells[i].Initialize(goods.String(2 * i, "")!, (NumberUnit)goods.Long(2 * i + 1));
            onRow.Raise((row, grade));
        }
    }
}
