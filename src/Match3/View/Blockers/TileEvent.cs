using Engine;

namespace Brix.Match3;

/// <summary>
/// Hands the events of its object on to scene events. Of several entries for an event the first counts.
/// </summary>
public sealed class TileEvent : ObjectListener
{
    public readonly record struct Entry(ObjectEvent objectEvent, SceneEvent onEvent);

    public Entry[] tileEvents { get; set; } = [];

    protected override void OnEvent(ObjectEvent e)
    {
        foreach (Entry entry in tileEvents)
        {
            if (entry.objectEvent != e) continue;
            entry.onEvent.Raise();
            return;
        }
    }
}
