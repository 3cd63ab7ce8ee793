using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix.Q5;

/// <summary>The chat's sheet: a tab each for the channel, whispers, friends and blocks.</summary>
internal sealed class ChatDoor() : Door(Key, DoorKind.Chat)
{
    public const string Key = "Chat";

    public override string[] Dots => [Key];

    public override SceneObject Build()
    {
        SceneObject sheet = Sheet(Pages.Of(this).Get(out ToggleGroup tabs));
        // In a wide window the close button stands inside the sheet, at the end of the tabs.
        tabs.Object.Shaped(wide =>
            tabs.Object.Padded(wide ? new(0, 4, Look.Space.Touch + Look.Space.Gap, 4) : default));
        // A friend's whisper is read from his row, so it lights the tab of the friends.
        sheet.Add(new NotifyFriends
        {
            Reddots = [DotOn(FriendsDoor.Key), DotOn(FriendsDoor.Key), DotOn(WhispersDoor.Key)],
        });
        return sheet;

        SceneObject DotOn(string tab) => Dot().Hidden().Under(tabs.Object.Find(tab));
    }
}
