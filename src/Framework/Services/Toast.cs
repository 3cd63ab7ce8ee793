using Brix.Kit;
using Engine;

namespace Brix;

/// <summary>
/// A short message over everything. The scene shows it for a while and then calls <see cref="Hide"/>; a new one takes
/// its place at once.
/// </summary>
public sealed class Toast : Component
{
    private readonly Queue<string> messages = new();

    public static Toast? Instance { get; private set; }

    public static bool IsShown => Instance is { Object.Active: true };

    public SceneEvent onFirstMessage { get; } = new();
    public SceneEvent<string> onShow { get; } = new();

    /// <summary>Adds what a toast over the scene keeps clear of, in pixels of the window.</summary>
    public Action<List<Rect>>? ListCovers { get; set; }

    public static void Show(string text) => Instance?._Show(text);

    /// <summary>Says why something can't be done now.</summary>
    public static void Refuse(string text)
    {
        Show(text);
        PartSound.Refuse();
    }

    private void _Show(string text)
    {
        if (messages.Contains(text)) return;
        messages.Enqueue(text);
        if (messages.Count > 1) return;
        Object.Active = true;
        onFirstMessage.Raise();
        onShow.Raise(messages.Dequeue());
    }

    public void Hide()
    {
        if (messages.TryDequeue(out string? next)) onShow.Raise(next);
        else Object.Active = false;
    }

    protected override void OnCreated()
    {
        Instance = this;
        Object.Active = false;
    }

    protected override void OnDestroyed()
    {
        if (Instance == this) Instance = null;
    }

    internal static void Reset() => Instance = null;
}
