using Engine;

namespace MapDesign;

/// <summary>Gives a sprite of several parts the sprite of the tile it is handed out for.</summary>
public sealed class ObjectSerialize : Component
{
    [Flags]
    public enum FlagMask { None = 0, SerializeTileSprite = 1 }

    public FlagMask flags { get; set; }

    public SpriteObject spriteObject => field ??= Object.Get<SpriteObject>()!;

    protected override void OnCreated() => this.View().onInitialized.Bind(OnInitialized);

    private void OnInitialized()
    {
        if (flags.HasFlag(FlagMask.SerializeTileSprite) && BoardBlackboard.Current is { } obj)
            spriteObject.mainSprite!.Sprite = obj.Tile.Picture;
    }
}
