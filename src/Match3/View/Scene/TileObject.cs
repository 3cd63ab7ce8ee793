using System.Numerics;
using Engine;

namespace Brix.Match3;

/// <summary>The tile view of a board object: it falls, lands, hides and shows as the object tells.</summary>
public sealed class TileObject : MapDesign.TileObject
{
    /// <summary>By a placement's rotation.</summary>
    public static IReadOnlyList<Quaternion> ClockwiseRotations { get; } =
        [.. Enumerable.Range(0, 4).Select(turns => Rotations.Euler(0, 0, -90 * turns))];

    public BoardObject? fieldObject { get; private set; }

    public void SetSprite(BoardObject fieldObject, Sprite? sprite, SceneObject? spriteOrigin, int sortingOrder)
    {
        SetSprite(sprite, spriteOrigin, sortingOrder);
        if (fieldObject != this.fieldObject) Follow(fieldObject);
        Tile tile = fieldObject.Tile;
        int turns = tile.IsFlag(Tile.Flag.회전)
            ? tile.FieldPropertyData(Tile.FieldProperty.Rotation, fieldObject.FieldProperties)
            : 0;
        (spriteObject?.Transform ?? spriteRenderer.Transform).LocalRotation = ClockwiseRotations[turns];
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _object.onInitialized.Bind(OnInitialized);
    }

    private void OnInitialized() => Follow(Blackboard.Current);

    private void Follow(BoardObject? obj)
    {
        fieldObject?.RemoveEvent(OnEvent);
        fieldObject = obj;
        obj?.AddEvent(OnEvent);
    }

    private void OnEvent(ObjectEvent e)
    {
        if (!Field.Exists) return;
        switch (e)
        {
            case ObjectEvent.FallStart:
                FallStart();
                break;
            case ObjectEvent.FallStop:
                Vector2Int gravity = Field.GetSafeCell(Blackboard.Current!.TilePosition)?.InDirection ?? default;
                FallEnd(new(gravity.X, gravity.Y));
                break;
            case ObjectEvent.Show or ObjectEvent.Hide:
                Show = e == ObjectEvent.Show;
                break;
        }
    }
}
