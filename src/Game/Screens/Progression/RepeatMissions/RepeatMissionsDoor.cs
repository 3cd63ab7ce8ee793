using Engine;

namespace Brix;

/// <summary>The page of the missions that repeat.</summary>
internal sealed class RepeatMissionsDoor() : PageDoor("RepeatMissions", host: "Missions", order: 1, title: "화면/탭/반복")
{
    public override bool Kept => false;

    public override string[] Dots => ["Mission/Repeat"];

    public override SceneObject Build() =>
        MissionParts.CountedPage<RepeatMissions, MissionItem>("MissionsRepeat", "반복", rowHeight: 192);
}
