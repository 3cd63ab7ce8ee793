using Brix.Kit;
using Engine;

namespace Gallery;

/// <summary>The empty scene in which an entry is shown: the night behind it, input, and a canvas over the window.</summary>
public static class Stage
{
    public static void Show(IEntry entry) => Scenes.LoadAlone(entry.Name, () =>
    {
        new SceneObject("Night").Add<Camera>(c => (c.Background, c.CullingMask, c.Order) = (Look.Color.Night0, 0, int.MinValue));
        new SceneObject("EventSystem").Add<EventSystem>();
        entry.Build(Parts.Surface("Canvas").Under(null));
    });
}
