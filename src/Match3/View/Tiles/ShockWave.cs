using System.Numerics;
using Engine;

namespace Brix.Match3;

/// <summary>
/// Shakes the tiles around the object that is current when it is enabled, once; the nearest ones most.
/// </summary>
public sealed class ShockWave : Component
{
    private Vector2? pivot;
    private Vector2Int tilePosition;

    /// <summary>The strength at the rim and in the middle.</summary>
    public RangeFloat power { get; set; } = new(0, 1);
    public float radius { get; set; } = 3;

    public void Shock()
    {
        if (pivot is not { } source) return;
        int reach = (int)MathF.Floor(radius + .5f);
        (Vector2Int low, Vector2Int size) =
            Extentions.FieldClamp(tilePosition - Vector2Int.One * reach, Vector2Int.One * (2 * reach));
        for (int y = low.Y; y <= low.Y + size.Y; y++)
            for (int x = low.X; x <= low.X + size.X; x++)
                Shake(new(x, y), Extentions.ToFieldVector(new Vector2Int(x, y)) - source);
        pivot = null;
    }

    protected override void OnEnabled() =>
        (pivot, tilePosition) =
            Blackboard.Current is { } obj ? ((Vector2?)(Vector2)obj.FieldPosition, obj.TilePosition) : default;

    private void Shake(Vector2Int cell, Vector2 away)
    {
        float square = away.LengthSquared();
        if (square > radius * radius || square <= float.Epsilon) return;
        float distance = MathF.Sqrt(square);
        Vector2 wave = away / distance * power.Lerp(1 - distance / radius);
        for (BoardObject? obj = Field.GetSafeTopObject(cell);
            obj is not null && !obj.Tile.IsFlag(Tile.Flag.고정);
            obj = obj.Prev)
            PivotObject.ViewOf(obj)?.ShockWave(wave);
    }
}
