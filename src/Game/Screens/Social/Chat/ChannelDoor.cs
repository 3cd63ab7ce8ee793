using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix.Q5;

/// <summary>The page on which everybody talks, the figures of the field too.</summary>
internal sealed class ChannelDoor() : PageDoor("Channel", ChatDoor.Key, 0, "채팅/전체")
{
    public override SceneObject Build()
    {
        SceneObject page = Column(Look.Space.Gap).Grow();
        ChatWindow window = page.Add<ChatWindow>();
        window.onShowUserInfo.Bind(user => ProfileDoor.Window.ShowAnother(user));
        return page.Holding(
            ChatParts.Lines("말없음", window.onShowUserInfo.Raise).With<ChattingList>(list =>
                list.filter = Chattings.Bit(Chattings.Type.Chat) | Chattings.Bit(Chattings.Type.Dialog)),
            Panel(
                Small(Words.Of("채팅/필터/안내")),
                Line(Look.Space.Gap,
                    Filter(window, Chattings.Type.Chat),
                    Filter(window, Chattings.Type.Dialog),
                    Filter(window, Chattings.Type.Whisper))).Hidden().Get(out SceneObject filters),
            ChatParts.Composer(SignButton("settings", () => filters.Active = !filters.Active).Named("Filters")));
    }

    private static SceneObject Filter(ChatWindow window, Chattings.Type kind)
    {
        SceneObject row = Row(
            Body(Words.Of($"채팅/필터/{kind}")).Unbroken().GrowX(),
            Switch(changed: on => window.SetFilter(kind, on)).Named($"Filter{kind}").Get(out Toggle toggle)).GrowX();
        SceneEvent<bool> stored = new();
        stored.Bind(toggle.SetQuietly);
        window.filterEvents.Add(new(kind, stored));
        return row;
    }
}
