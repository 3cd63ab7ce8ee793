using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix.Q5;

/// <summary>The page of those with whom the player whispers. A conversation takes the place of their list.</summary>
internal sealed class WhispersDoor() : PageDoor(Key, ChatDoor.Key, 1, "화면/탭/귓속말")
{
    public const string Key = "Whispers";

    /// <param name="info">As the chat stores him in its lists.</param>
    public static void Converse(string partner, ListObject info)
    {
        ChattingWhisperList conversation = Doors.Get<ChattingWhisperList>(Key);
        conversation.Set(partner, info);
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
                ChatParts.Composer().Get(out InputField field))
                .Named("Conversation").Hidden().Get(out SceneObject talk));

        lines.filter = 0;
        ChattingWhisperList conversation = talk.Add(new ChattingWhisperList
        {
            chattingList = lines,
            NickNameText = name,
        });
        conversation.onPartnerChanged.Bind(() => field.Text = "");
        talk.Add(new Unfolded { Fold = ShowPartners });
        SceneEvent begun = new(), left = new();
        talk.Add<BehaviourEvent>(life => life.events.Add(new(BehaviourEvent.Behaviour.Enable, begun)));
        begun.Bind(() => partners.Active = false);
        // The tab's dot means a row of the list, so the tab never opens on an old conversation.
        page.Add<BehaviourEvent>(life => life.events.Add(new(BehaviourEvent.Behaviour.Disable, left)));
        left.Bind(ShowPartners);
        back.Clicked.Bind(ShowPartners);
        return page;

        void ShowPartners()
        {
            talk.Active = false;
            partners.Active = true;
        }
    }
}
