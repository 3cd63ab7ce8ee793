using System.Globalization;
using Engine;

namespace Brix;

/// <summary>The row of one promotion. Its object is named by the step's number.</summary>
public sealed class PromoteItem : Component
{
    private bool due;

    public required Label level { get; init; }
    public required Label title { get; init; }
    public required Image hat { get; init; }
    public required Button ChallengesBtn { get; init; }

    /// <summary>Below 0 for a step that is passed, 0 for the one that is due, above 0 for a later one.</summary>
    public SceneEvent<int> onStanding { get; } = new();

    public static PromotionInfo Info => Doors.Get<PromotionInfo>(PromotionInfoDoor.Key);

    public string RewardStr { get; private set; } = "";
    public string StageName { get; private set; } = "";
    public long ID { get; private set; }

    /// <summary>Whether the step's conditions hold; without them it can't be challenged even when it is due.</summary>
    public bool Allowed
    {
        get;
        set
        {
            field = value;
            ChallengesBtn.Interactable = due && value;
        }
    } = true;

    public void SetData(DictionaryReader entry)
    {
        ID = long.Parse(entry.String("Index", "")!, CultureInfo.InvariantCulture);
        RewardStr = entry.String("보상", "")!;
        StageName = entry.String("이름", "")!;
        level.Text = $"{Math.Max(1, ID)}";
        title.Text = StageName;
        hat.Sprite = PromotionInfo.Hat(RewardStr);
    }

    public void SetPromote(long lv)
    {
        due = ID == lv;
        ChallengesBtn.Interactable = due && Allowed;
        if (ID >= lv) ChallengesBtn.Object.Active = due;
        onStanding.Raise(ID.CompareTo(lv));
    }

    public void OnBtn()
    {
        Info.SetData(RewardStr, StageName, (int)ID);
        Doors.Open(PromotionInfoDoor.Key);
    }
}
