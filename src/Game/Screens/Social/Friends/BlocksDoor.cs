using Engine;
using static Brix.Kit.Parts;

namespace Brix.Q5;

/// <summary>The page of those whom the player doesn't want to hear.</summary>
internal sealed class BlocksDoor() : PageDoor("Blocks", ChatDoor.Key, 3, "화면/탭/차단")
{
    public override SceneObject Build() => Scroll(0, FriendParts.Blocked());
}
