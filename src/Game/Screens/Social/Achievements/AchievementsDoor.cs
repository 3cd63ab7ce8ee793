using Engine;

namespace Brix.Q5;

/// <summary>The page of the achievements.</summary>
internal sealed class AchievementsDoor() : PageDoor("Achievements", host: "Missions", order: 3, title: "화면/탭/업적")
{
    public override string[] Dots => ["Mission/Achieve"];

    public override SceneObject Build() => MissionParts.CountedPage<AchieveMissions, AchieveMissionsItems>(
        "MissionsAchieve", "업적", rowHeight: 172, done: (row, mark) => row.FinishObj = mark);
}
