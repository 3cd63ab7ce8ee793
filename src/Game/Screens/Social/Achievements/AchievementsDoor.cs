using Engine;

namespace Brix.Q5;

/// <summary>The page of the achievements.</summary>
internal sealed class AchievementsDoor() : PageDoor("Achievements", host: "Missions", order: 3, title: "화면/탭/업적")
{
    public override string[] Dots => ["Mission/Achieve"];

    public override SceneObject Build() => MissionParts.CountedPage(rowHeight: 172,
        (row, all) => new AchieveMissions { Template = row, AllAcceptBtn = all },
        pieces => new AchieveMissionsItems
        {
            InfoTxt = pieces.Goal.Name,
            MissionProgress = pieces.Goal.Bar,
            MissionTxt = pieces.Goal.Count,
            Item = pieces.Reward,
            Btn = pieces.Collect,
            FinishObj = pieces.Done,
            Table = "MissionsAchieve",
            missionkey = "업적",
        });
}
