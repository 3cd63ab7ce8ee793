using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

/// <summary>The popup with a page for each kind of mission.</summary>
internal sealed class MissionsDoor() : Door("Missions", DoorKind.Popup)
{
    public override SceneObject Build() => Popup(Words.Of("화면/메뉴/미션"), Pages.Of(this).Height(1440));
}
