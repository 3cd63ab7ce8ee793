using Engine;

namespace Brix.Match3;

public sealed partial class Tile
{
    /// <summary>The sprite that the tile names.</summary>
    public Sprite? Picture => Manager.Instance?.tileAtlas?.GetSprite(Sprite);

    /// <summary>The template of the effect that the tile shows for an event, if any.</summary>
    public SceneObject? EffectOf(Object.Event e) =>
        HierarchyObjects.TryGetValue(e, out string? name)
            ? ViewBlackboard.ObjectNamePool.GetValueOrDefault(name)
            : null;
}
