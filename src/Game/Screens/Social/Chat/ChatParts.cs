using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix.Q5;

/// <summary>What the channel and a conversation are both made of.</summary>
internal static class ChatParts
{
    /// <summary>A <see cref="ChattingList"/>.</summary>
    /// <param name="nothing">The text below "채팅" that stands there while nobody has said anything.</param>
    /// <param name="tapped">Hears the line whose face was tapped.</param>
    public static SceneObject Lines(string nothing, Action<IUser> tapped)
    {
        SceneObject part = Layers(
            Scroll(Look.Space.Edge, SceneObject.Template(() => Said(tapped)).Hidden().Get(out ChattingItem row))
                .Get(out SceneObject scroll),
            EmptyNote("menu_chat", Words.Of("채팅/" + nothing)).Get(out SceneObject empty)).Grow();
        scroll.Find("Content")!.Padded(new(0, Look.Space.Tight, 0, Look.Space.Gap));
        scroll.Add(new ChattingList { item = row, Empty = empty });
        return part;
    }

    /// <summary>The field to write in, and its button. What can't be sent stays in the field.</summary>
    public static SceneObject Composer(SceneObject? before = null)
    {
        SceneObject line = Line(Look.Space.Gap,
            before,
            Field(Words.Of("채팅/입력"), limit: Chattings.LongestText).Named("Message").GrowX().Get(out InputField field),
            Primary(Words.Of("화면/버튼/보내기"), Send).Named("Send").Size(204, 104));
        field.Submitted.Bind(text =>
        {
            if (string.IsNullOrWhiteSpace(text)) return;
            if (!Chattings.Instance.SendChatting(field))
            {
                Toast.Refuse(Words.Of("채팅/연결안됨"));
                return;
            }
            field.Text = "";
            if (!Chattings.IsJoined) Toast.Show(Words.Of("채팅/나중에보냄"));
        });
        return line;

        // Who goes on typing means the next line.
        void Send()
        {
            field.Submit();
            EventSystem.Current?.Focus = field;
        }
    }

    private static SceneObject Said(Action<IUser> tapped)
    {
        SceneObject row = Column(0,
            ChatLine(
                Widgets.Face().Clickable().Get(out UserIcon face).Get(out Button button),
                ChatOther("").Get(out Label words),
                Small("").Heavy().AsName().Get(out Label name),
                Small("", Look.Color.TextOff).AsName().Get(out Label server),
                Small("", Look.Color.TextOff).Unbroken().Get(out Label age)).Get(out SceneObject other),
            OwnChatLine(
                ChatMe("").Get(out Label ownWords),
                Small("", Look.Color.TextOff).Unbroken().Get(out Label ownAge)).Hidden().Get(out SceneObject own));
        ChattingItem item = row.Named("Line").Add(new ChattingItem
        {
            Other = new(other, age, words),
            Own = new(own, ownAge, ownWords),
            face = button,
            icon = face.icon,
            grade = face.grade!,
            nickname = name,
            server = server,
        });
        button.Clicked.Bind(() => tapped(item));
        return row;
    }
}
