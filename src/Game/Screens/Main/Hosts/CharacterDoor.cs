using Engine;
using static Brix.Kit.Parts;

namespace Brix;

/// <summary>The sheet in which the hero grows, page by page.</summary>
internal sealed class CharacterDoor() : Door("Character", DoorKind.Half)
{
    public override bool FollowsLanguage => true;

    public override SceneObject Build() => Sheet(Pages.Of(this));
}
