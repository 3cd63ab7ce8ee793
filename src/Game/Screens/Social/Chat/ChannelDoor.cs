/*
 * Builds the channel page: the chat list, a folded panel with three filter switches, and the
 * composer with the button that opens the panel. ChatWindow writes the filters to the options and
 * passes a tapped face on to the profile. The list follows the hub by its own filter, which only
 * the dialog switch changes.
 */
using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix.Q5;

/// <summary>The page on which everybody talks, the figures of the field too.</summary>
internal sealed class ChannelDoor() : PageDoor(Key, ChatDoor.Key, 0, "채팅/전체")
{
    public const string Key = "Channel";

    /// <summary>The party talks all day, and is listed only for who asks for it.</summary>
    private static int Kinds => Chattings.Bit(Chattings.Type.Chat)
        | (Chattings.Shows(Chattings.Type.Dialog) ? Chattings.Bit(Chattings.Type.Dialog) : 0);

    public override SceneObject Build()
    {
        SceneObject page = Column(Look.Space.Gap).Grow();
        ChatWindow window = page.Add<ChatWindow>();
        window.onShowUserInfo.Bind(user => ProfileDoor.Window.ShowAnother(user));
        SceneObject lines = ChatParts.Lines("말없음", window.onShowUserInfo.Raise).Get(out ChattingList list);
        list.filter = Kinds;
        page.Holding(
            lines,
            Panel(
                Small(Words.Of("채팅/필터/안내")),
                Line(Look.Space.Gap,
                    Filter(window, Chattings.Type.Chat),
                    Filter(window, Chattings.Type.Dialog, () => list.Take(Kinds)),
                    Filter(window, Chattings.Type.Whisper))).Hidden().Get(out SceneObject filters),
            ChatParts.Composer(
                SignButton("settings", () => filters.Active = !filters.Active).Named("Filters")));
        // Fold also runs when the page is disabled, so the panel is closed when the page comes
        // back.
        filters.Add(new Unfolded { Fold = Fold });
        SceneEvent left = new();
        left.Bind(Fold);
        return page.With<BehaviourEvent>(life => life.events.Add(new(BehaviourEvent.Behaviour.Disable, left)));

        void Fold() => filters.Active = false;
    }

    /// <summary>
    /// Only Dialog passes changed, because Kinds contains Chat whatever its switch says, and never
    /// Whisper.
    /// </summary>
    private static SceneObject Filter(ChatWindow window, Chattings.Type kind, Action? changed = null)
    {
        SceneObject row = Row(
            Body(Words.Of($"채팅/필터/{kind}")).Unbroken().GrowX(),
            Switch(changed: Store).Named($"Filter{kind}").Get(out Toggle toggle)).GrowX().SwitchedAnywhere();
        // ChatWindow raises this once as it starts, which brings the switch to the stored option.
        SceneEvent<bool> stored = new();
        stored.Bind(toggle.SetQuietly);
        window.filterEvents.Add(new(kind, stored));
        return row;

        void Store(bool on)
        {
            // The option has to be written first: changed works out Kinds from it, so with Dialog
            // off the list is rewritten with Chat alone.
            window.SetFilter(kind, on);
            Chattings.Instance.FollowFilter();
            changed?.Invoke();
        }
    }
}
