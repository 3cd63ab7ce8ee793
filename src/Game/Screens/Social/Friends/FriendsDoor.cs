using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix.Q5;

/// <summary>The page of the player's friends, below those who want to be.</summary>
internal sealed class FriendsDoor() : PageDoor(Key, ChatDoor.Key, 2, "화면/탭/친구")
{
    public const string Key = "Friends";

    public override SceneObject Build() => Scroll(Look.Space.Tight,
        Caption("채팅/친구요청"),
        FriendParts.Requests(),
        Caption("채팅/내친구"),
        FriendParts.Friends());

    private static SceneObject Caption(string text) => Line(0, Heading(Words.Of(text))).Padded(new(12, Look.Space.Tight));
}
