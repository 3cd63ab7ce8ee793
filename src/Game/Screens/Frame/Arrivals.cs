using Engine;

namespace Brix;

/// <summary>
/// The queue of what opens by itself: time away, offers, tutorials, results. One comes after the other has gone,
/// never over a cut scene or the banner of a field's end, and never under the player's finger.
/// </summary>
public sealed class Arrivals : Component
{
    private static Arrivals? instance;
    private readonly Queue<(Action Open, Func<bool> IsOpen)> waiting = new();
    private Func<bool>? present;

    /// <summary>Whether nothing waits, and nothing that came by itself is open.</summary>
    public static bool IsEmpty => instance is not { } queue || queue.waiting.Count == 0 && queue.present is null;

    private static bool MustWait =>
        Input.Held || HideCanvas.Instance is { Hidden: true } || WorldScene.Flow?.Now == StageFlow.Phase.Result;

    /// <param name="open">Shows it, when its turn has come.</param>
    /// <param name="isOpen">Asked from then on, until it has gone.</param>
    public static void Add(Action open, Func<bool> isOpen) => instance?.waiting.Enqueue((open, isOpen));

    /// <param name="fill">Runs just before the door opens.</param>
    public static void Add(string door, Action? fill = null) =>
        Add(fill + (() => Doors.Open(door)), () => Doors.IsOpen(door));

    /// <summary>The queue is there while the scene is still being composed, so that fixtures can add to it.</summary>
    internal static void Compose(SceneObject place) => instance = place.Add<Arrivals>();

    internal static void Reset() => instance = null;

    protected override void OnDestroyed()
    {
        if (instance == this) instance = null;
    }

    protected override void OnLateFrame(float delta)
    {
        if (present is not null && present()) return;
        present = null;
        if (MustWait || !waiting.TryDequeue(out var next)) return;
        present = next.IsOpen;
        next.Open();
    }
}
