/*
 * Builds each list as a column of a note, a hidden blueprint row and a component that gets that
 * row to pool from. Requests, friends and whisper partners go through Following and share
 * ChattingFriendsList, told apart by their key; the blocked have ChattingBlockList. Person makes
 * the common part of a row, and the callers add the buttons that act on its item.
 */
using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix.Q5;

/// <summary>The chat's four lists of players as they look: a row each with face, name and what can be done.</summary>
internal static class FriendParts
{
    private const float RowHeight = 136, ButtonWidth = 196, NoteHeight = 720;

    public static SceneObject Requests() => Following(nameof(Chattings.FriendRequests), Nobody("요청없음"), () =>
    {
        // Friend has to come first, because the buttons take their handlers from the item that it
        // hands out.
        SceneObject row = Friend(out FriendsItem item);
        return row.Holding(
            Deed("Decline", item.OnDeclineFriend, Words.Of("채팅/거절")),
            Deed("Accept", item.OnAcceptFriend, Words.Of("채팅/수락"), Look.Color.GoldText));
    });

    public static SceneObject Friends() => Following(nameof(Chattings.Friends), Nobody("친구없음", "menu_partner"), () =>
    {
        SceneObject row = Friend(out FriendsItem item);
        row.Holding(
            Deed("Remove", item.OnFriendRemove).Get(out Label remove),
            Whisper(item));
        // The button is made without words; the item writes them into this label from the format
        // when it starts.
        item.DeleteText = remove;
        item.DeleteFormat = DataReference.Parse("String/채팅/삭제");
        return row;
    });

    public static SceneObject Whisperers() =>
        Following(nameof(Chattings.Whisperers), Nobody("귓속말없음", "menu_chat"), () =>
            Friend(out FriendsItem item).Holding(Whisper(item)));

    public static SceneObject Blocked()
    {
        SceneObject list = Listing(Nobody("차단없음", "shield_star"), Blueprint).Named("Blocked").Get(out BlockItem row);
        list.Add(new ChattingBlockList { item = row });
        return list;

        static SceneObject Blueprint()
        {
            // Button and item need each other: the item requires the button's label, so the button
            // is made first. Its lambda reads the variable only at the click, when Person has
            // filled it; a plain method group would be taken from null here.
            BlockItem item = null!;
            SceneObject unblock = Deed("Unblock", () => item.OnUnBlocking()).Get(out Label text);
            return Person((face, name) => new BlockItem
            {
                Icon = face,
                NickNameText = name,
                UnBlockText = text,
                UnBlockFormat = DataReference.Parse("String/채팅/차단풀기"),
            }, out item).Holding(unblock);
        }
    }

    private static SceneObject Following(string key, SceneObject nobody, Func<SceneObject> blueprint)
    {
        SceneObject list = Listing(nobody, blueprint).Named(key).Get(out FriendsItem row);
        // One key names the list's object, the hub's list to read and the notification to hear, so
        // it must be the name of a list that Chattings knows.
        list.Add(new ChattingFriendsList { item = row, ChattingKey = key, NotificationKey = key });
        return list;
    }

    /// <param name="text">Below "채팅".</param>
    private static SceneObject Nobody(string text, string? icon = null) => icon is null
        ? EmptyNote(Words.Of("채팅/" + text)).Height(RowHeight)
        : EmptyNote(icon, Words.Of("채팅/" + text)).Height(NoteHeight);

    /// <param name="nobody">Stands in the place of the rows while there are none.</param>
    private static SceneObject Listing(SceneObject nobody, Func<SceneObject> blueprint)
    {
        SceneObject list = Column(12,
            nobody,
            SceneObject.Template(blueprint).Hidden()).Padded(new(0, Look.Space.Tight));
        // The blueprint is hidden and so doesn't count as a row; with nothing else in the column
        // the note shows.
        list.Add(new WhileAlone { Part = nobody });
        return list;
    }

    private static SceneObject Friend(out FriendsItem item) =>
        Person((face, name) => new FriendsItem { Icon = face, NickNameText = name }, out item);

    private static SceneObject Person<T>(Func<UserIcon, Label, T> make, out T item) where T : ListedUser
    {
        SceneObject row = Row(
            Widgets.Face().Clickable().Get(out UserIcon face).Get(out Button profile),
            Heading("").AsName().GrowX().Get(out Label name)).Height(RowHeight);
        // The local copy is there for the lambda below, as an out parameter can't be captured.
        T user = item = row.Add(make(face, name));
        profile.Clicked.Bind(() => ProfileDoor.Window.ShowAnother(user));
        return row;
    }

    private static SceneObject Whisper(FriendsItem item)
    {
        SceneObject button = Deed("Whisper", item.OnWhisper).Get(out Label text).Holding(
            Dot().Hidden().Get(out SceneObject dot));
        // The item gets label and dot, to set the words on starting and to show the dot while a
        // whisper is unread.
        item.WhisperText = text;
        item.WhisperFormat = DataReference.Parse("String/프로필/귓속말");
        item.Reddotobj = dot;
        return button;
    }

    private static SceneObject Deed(string name, Action click, string text = "", Color? color = null) =>
        Secondary(click, Heading(text, color).Unbroken()).Named(name).Size(ButtonWidth, 92).Padded(default);

    /// <summary>Shows one child only while no other one shows.</summary>
    private sealed class WhileAlone : Component
    {
        public required SceneObject Part { get; init; }

        /// <summary>
        /// Looks anew in each late frame, so no list has to report its rows. The part itself is
        /// passed over, or it would count as company and switch itself off and on in turn. With
        /// note, hidden blueprint and one active row, the row makes alone false and the note goes.
        /// </summary>
        protected override void OnLateFrame(float delta)
        {
            bool alone = true;
            for (int i = 0; i < Object.Children.Count; i++)
                alone &= Object.Children[i] == Part || !Object.Children[i].Active;
            Part.Active = alone;
        }
    }
}
