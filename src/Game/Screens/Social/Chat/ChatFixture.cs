/*
 * Puts the chat line on the main screen and creates the hub that feeds it. Each ticker from the
 * hub goes to Show, which fills the labels and remembers the whisperer. The chat button reads that
 * same variable when it is pressed.
 */
using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix.Q5;

/// <summary>The hub, and what it drives on the main screen: the chat line and its red dot.</summary>
internal sealed class ChatFixture : Fixture
{
    public override void Install(MainScreen main)
    {
        Line(12,
            Icon("IconGrade00", 40).Hidden().Get(out Image badge),
            Body("").Heavy().Plain().Unbroken().Named("Name").Hidden().Get(out Label name),
            Shortened("", TextKind.Body, Look.Color.TextSoft).Plain().Named("Words").Hidden().Get(out Label words),
            Body("", Look.Color.TextOff).Unbroken().Saying("String/채팅/인사").Get(out SceneObject invitation))
            // The points of a line that was cut stand there.
            .Padded(new(0, 0, 32, 0))
            .Under(main.ChatLine);

        (string ID, ListObject Info)? whisperer = null;
        main.Control(ChatDoor.Key).Get<Button>()!.Clicked.Bind(() =>
        {
            // Null fails the pattern, so before the first ticker, or after one without a
            // whisperer, the press opens the channel.
            if (whisperer is var (id, info)) WhispersDoor.Converse(id, info);
            else Doors.Open(ChannelDoor.Key);
        });
        // The handlers are bound before the hub is added, so nothing it raises from then on is
        // missed. The hub gets the badge itself; Show leaves it alone.
        Chattings hub = new() { grade = badge };
        hub.onUpdateChat.Bind(Show);
        hub.onConnected.Bind(hub.ReConnecting);
        hub.onRefused.Bind(() => Toast.Refuse(Words.Of("채팅/거절됨")));
        hub.onShowWisper.Bind(user => WhispersDoor.Converse(user.UserID, user.List));
        main.Keep(nameof(Chattings)).Add(hub);
        main.Control(ChatDoor.Key).Add(new NotifyChattings
        {
            TargetFriendRequests = DataReference.Parse("Chat/Friend"),
            TargetWhisperConfirm = DataReference.Parse("Chat/Whisper"),
        });

        // A ticker with empty text brings the invitation back and hides name and words; any other
        // does the reverse.
        void Show(Chattings.Ticker line)
        {
            whisperer = line.Whisperer;
            name.Text = PlayerWords.OneLine(line.Name);
            name.Color = line.NameColor;
            words.Text = PlayerWords.OneLine(line.Text);
            invitation.Active = line.Text.Length == 0;
            name.Object.Active = words.Object.Active = !invitation.Active;
        }
    }
}
