using System.Numerics;
using Brix;
using Engine;

namespace MapDesign;

/// <summary>
/// Lets an effect look like the tile it is spawned for: copies place, sprite and turn, and hides or moves the real one.
/// It lets go when either of them is released, or the tile turns into another.
/// </summary>
public sealed class TileSerialize : Component
{
    [Flags]
    public enum Flag
    {
        None = 0,
        /// <summary>Copies the booster that was moved onto another.</summary>
        SwapFrom = 1,
        IncreaseSortingOrder = 2,
        /// <summary>Binds only when <see cref="OnInitialized"/> is called.</summary>
        MenualSerialize = 4,
        KeepSortingOrder = 8,
        /// <summary>Shows the plain sprite even of a tile of several parts.</summary>
        SpriteAlways = 16,
        SwapTo = 32,
    }

    public enum Property { Position, Sprite, Rotation }

    [Flags]
    public enum ToTile { None = 0, Hide = 1, UpdatePosition = 2 }

    /// <param name="_object">A transform, or for the sprite a picture or the shards that it breaks into.</param>
    public readonly record struct Serialize(Property property, object _object);

    private ViewObject _object = null!;
    private Transform? pivot, rotation;

    public Flag flag { get; set; }
    public Serialize[] serializes { get; set; } = [];
    public ToTile toTile { get; set; } = ToTile.Hide;
    public TileObject? targetTileObject { get; private set; }

    public void OnInitialized()
    {
        TileObject? source = flag.HasFlag(Flag.SwapFrom) ? Blackboard.swapFrom
            : flag.HasFlag(Flag.SwapTo) ? Blackboard.swapTo
            : Blackboard.current;
        if (source is null) return;
        foreach (Serialize entry in serializes) Copy(source, entry);

        targetTileObject = source;
        source._object.onReleased.Add(Unbind);
        source._object.onTransmute += Unbind;
        _object.onReleased.Add(Unbind);
        if (toTile.HasFlag(ToTile.Hide)) source.HideIncrease(true);
        else if (toTile.HasFlag(ToTile.UpdatePosition))
            BehaviourManager.AddEvent(BehaviourManager.Mode.LateFrame, MoveTile);
    }

    protected override void OnCreated()
    {
        _object = this.View();
        pivot = _object.Transform;
        if (!flag.HasFlag(Flag.MenualSerialize)) _object.onInitialized.Bind(OnInitialized);
    }

    private void Copy(TileObject source, Serialize entry)
    {
        switch (entry.property)
        {
            case Property.Position:
                pivot = entry._object as Transform;
                pivot?.Position = source.pivot.Position;
                break;
            case Property.Sprite when entry._object is SpriteRenderer picture:
                CopySprite(source, picture);
                break;
            case Property.Sprite when entry._object is ShardRenderer shards:
                CopySprite(source, shards.Source);
                break;
            case Property.Rotation when source.spriteObject is { } parts:
                rotation = entry._object as Transform;
                rotation?.LocalRotation = parts.Transform.LocalRotation;
                break;
        }
    }

    private void CopySprite(TileObject source, SpriteRenderer renderer)
    {
        renderer.Sprite = source.spriteObject is { } parts ? parts.mainSprite?.Sprite : source.shareSprite;
        if (!flag.HasFlag(Flag.KeepSortingOrder))
            renderer.SortingOrder = source.SortingOrder + (flag.HasFlag(Flag.IncreaseSortingOrder) ? 1 : 0);
        renderer.Enabled = flag.HasFlag(Flag.SpriteAlways) || source.spriteObject is null;
        if (!renderer.Enabled) SpriteObject.Spawn(source.spriteOrigin!, Object, _object);
    }

    private void Unbind()
    {
        rotation?.LocalRotation = Quaternion.Identity;
        rotation = null;
        if (targetTileObject is not { } source) return;
        source._object.onReleased.Remove(Unbind);
        source._object.onTransmute -= Unbind;
        if (toTile.HasFlag(ToTile.Hide)) source.HideIncrease(false);
        if (toTile.HasFlag(ToTile.UpdatePosition))
        {
            MoveTile(0);
            BehaviourManager.RemoveEvent(BehaviourManager.Mode.LateFrame, MoveTile);
        }
        targetTileObject = null;
    }

    private void MoveTile(float delta)
    {
        if (pivot is not null) targetTileObject?.pivot.Position = pivot.Position;
    }
}
