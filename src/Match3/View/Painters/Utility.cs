using System.Numerics;
using Engine;

namespace MapDesign;

/// <summary>What the painters have in common beside their base.</summary>
public static class Utility
{
    public static Tilemap CreateTilemap(string name, SceneObject? parent, Vector2 cellSize, int orderInLayer,
        Vector2 tileAnchor) =>
        new SceneObject(name, parent) { Layer = Blackboard.MapLayer }
            .Add<Tilemap>(map =>
            {
                map.CellSize = cellSize;
                map.Anchor = tileAnchor;
                map.SortingOrder = orderInLayer;
            });

    /// <summary>
    /// Gives the members of a family, listed clockwise, that have no sprite the first one there is, turned their way.
    /// </summary>
    /// <param name="turned">The entry of a member, from that of another and the quarter turns between them.</param>
    internal static void CompleteFamily<TKey, TEntry>(
        Dictionary<TKey, TEntry> table, TKey[] family, Func<TEntry, int, TEntry> turned)
        where TKey : notnull
    {
        int drawn = Array.FindIndex(family, table.ContainsKey);
        if (drawn < 0) return;
        for (int i = 0; i < family.Length; i++) table.TryAdd(family[i], turned(table[family[drawn]], i - drawn));
    }
}
