using Brix.Kit;
using Brix.Q5;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

/// <summary>Shows the pickers of a profile by themselves. No control of the game leads here.</summary>
internal sealed class UserPropertiesDoor() : Door(nameof(UserProperties), DoorKind.Popup)
{
    public override SceneObject Build() => Popup(Words.Of("화면/탭/캐릭터"),
        Line(Look.Space.Edge,
            Widgets.Face(UserIcon.Target.주인공, CellSize).Get(out UserIcon face),
            Space(),
            Widgets.Preview(240, UI.ModelBehaviour.Flags.LoadPlayer),
            Widgets.Preview(240, UI.ModelBehaviour.Flags.LoadPartnerA),
            Widgets.Preview(240, UI.ModelBehaviour.Flags.LoadPartnerB)),
        Widgets.UserSummary(["골드", "보석", "마일리지"], ["공격력", "생명력_최대", "치명타피해", "이동속도"], face.SetIcon));
}
