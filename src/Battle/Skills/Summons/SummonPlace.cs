using System.Numerics;

namespace Brix.IdleGame;

/// <summary>Keeps what is summoned within the walls of the field.</summary>
internal static class SummonPlace
{
    /// <summary>The nearest place at which a creature of that radius is wholly inside.</summary>
    public static Vector3 Inside(Vector3 place, float radius)
    {
        if (FieldArea.Instance is not { bounds: var box }) return place;
        return (box with { Size = Vector3.Max(box.Size - new Vector3(2 * radius, 0, 2 * radius), Vector3.Zero) }).ClosestPoint(place);
    }
}
