using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix.Q5;

/// <summary>The page of those with whom the player whispers. A conversation takes the place of their list.</summary>
internal sealed class WhispersDoor() : PageDoor(Key, ChatDoor.Key, 1, "화면/탭/귓속말")
{
    public const string Key = "Whispers";

    public static void Converse(IUser partner)
    {
        ChattingWhisperList conversation = Doors.Get<ChattingWhisperList>(Key);
        conversation.Set(partner);
        conversation.Object.Active = true;
        Doors.ClosePopups();
        Doors.Open(Key);
    }

    public override SceneObject Build()
    {
        SceneObject page = Layers(
            Scroll(0, FriendParts.Whisperers()).Named("Partners").Get(out SceneObject partners),
            Column(Look.Space.Gap,
                Line(Look.Space.Gap,
                    SignButton("back").Named("Back").Get(out Button back),
                    Title("").AsName().Get(out Label name)),
                ChatParts.Lines("대화없음", user => ProfileDoor.Window.ShowAnother(user)).Get(out ChattingList lines),
                ChatParts.Composer().Get(out InputField field)).Named("Conversation").Hidden().Get(out SceneObject talk));

        lines.filter = 0;
        ChattingWhisperList conversation = talk.Add<ChattingWhisperList>(c => (c.chattingList, c.NickNameText) = (lines, name));
        conversation.onPartnerChanged.Bind(() => field.Text = "");
        SceneEvent begun = new();
        talk.Add<BehaviourEvent>(life => life.events.Add(new(BehaviourEvent.Behaviour.Enable, begun)));
        begun.Bind(() => partners.Active = false);
        back.Clicked.Bind(() => (talk.Active, partners.Active) = (false, true));
        return page;
    }
}
