using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix.Q5;

/// <summary>The page of the player's friends, below those who want to be.</summary>
internal sealed class FriendsDoor() : PageDoor(Key, ChatDoor.Key, 2, "화면/탭/친구")
{
    public const string Key = "Friends";

    public override SceneObject Build() => Scroll(Look.Space.Tight,
        SectionHead(Words.Of("채팅/친구요청"), below: Look.Space.Tight),
        FriendParts.Requests(),
        SectionHead(Words.Of("채팅/내친구"), below: Look.Space.Tight),
        FriendParts.Friends());
}
