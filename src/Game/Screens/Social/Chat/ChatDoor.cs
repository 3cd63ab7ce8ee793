using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix.Q5;

/// <summary>The chat's sheet: a tab each for the channel, whispers, friends and blocks.</summary>
internal sealed class ChatDoor() : Door(Key, DoorKind.Chat)
{
    public const string Key = "Chat";

    public override SceneObject Build()
    {
        SceneObject sheet = Sheet(Pages.Of(this).Get(out ToggleGroup tabs));
        tabs.Object.Add<ClearOfClose>();
        // A friend's whisper is read from his row, so it lights the tab of the friends.
        sheet.Add<NotifyFriends>(dots => dots.Reddots = [DotOn(FriendsDoor.Key), DotOn(FriendsDoor.Key), DotOn(WhispersDoor.Key)]);
        return sheet;

        SceneObject DotOn(string tab) => Dot().Hidden().Under(tabs.Object.Find(tab));
    }

    /// <summary>In a wide window the close button stands inside the sheet, at the end of the tabs.</summary>
    private sealed class ClearOfClose : Component
    {
        protected override void OnLateFrame(float delta) => Object.Get<LayoutGroup>()!.Margins =
            MainScreen.IsWide ? new(0, 4, Look.Space.Touch + Look.Space.Gap, 4) : default;
    }
}
