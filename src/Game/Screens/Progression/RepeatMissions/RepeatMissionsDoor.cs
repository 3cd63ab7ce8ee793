using Engine;

namespace Brix;

/// <summary>The page of the missions that repeat.</summary>
internal sealed class RepeatMissionsDoor() : PageDoor("RepeatMissions", host: "Missions", order: 1, title: "화면/탭/반복")
{
    public override bool Kept => false;

    public override string[] Dots => ["Mission/Repeat"];

    public override SceneObject Build() => MissionParts.CountedPage(rowHeight: 192,
        (row, all) => new RepeatMissions { Template = row, AllAcceptBtn = all },
        pieces => new MissionItem
        {
            InfoTxt = pieces.Goal.Name,
            MissionProgress = pieces.Goal.Bar,
            MissionTxt = pieces.Goal.Count,
            Item = pieces.Reward,
            Btn = pieces.Collect,
            Table = "MissionsRepeat",
            missionkey = "반복",
        });
}
