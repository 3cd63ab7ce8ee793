using Engine;

namespace Brix.Q5;

/// <summary>
/// Keeps which kinds of lines the chat line of the main screen shows, and tells its switches at the start.
/// </summary>
public sealed class ChatWindow : Component
{
    public readonly record struct FilterEvent(Chattings.Type filter, SceneEvent<bool> onEvent);

    public List<FilterEvent> filterEvents { get; } = [];

    /// <summary>Raised by the faces of the lines.</summary>
    public SceneEvent<IUser> onShowUserInfo { get; } = new();

    public bool FilterChat
    {
        get => Chattings.Shows(Chattings.Type.Chat);
        set => SetFilter(Chattings.Type.Chat, value);
    }
    public bool FilterDialogue
    {
        get => Chattings.Shows(Chattings.Type.Dialog);
        set => SetFilter(Chattings.Type.Dialog, value);
    }
    public bool FilterWhisper
    {
        get => Chattings.Shows(Chattings.Type.Whisper);
        set => SetFilter(Chattings.Type.Whisper, value);
    }

    public void SetFilter(Chattings.Type kind, bool on) =>
        Options.ChatFilter = on ? Options.ChatFilter | Chattings.Bit(kind) : Options.ChatFilter & ~Chattings.Bit(kind);

    /// <summary>Does nothing: what a face opens is bound to <see cref="onShowUserInfo"/>.</summary>
    public void ShowUserInfo(ChattingItem item) { }

    protected override void OnStarted()
    {
        foreach (FilterEvent entry in filterEvents) entry.onEvent.Raise(Chattings.Shows(entry.filter));
    }
}
