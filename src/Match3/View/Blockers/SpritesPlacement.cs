using Engine;
using MapDesign;

namespace Brix.Match3;

/// <summary>Shows the one of its tile's several sprites that the object has been dealt.</summary>
public sealed class SpritesPlacement : Component
{
    public required SpriteRenderer spriteRenderer { get; init; }

    protected override void OnCreated() => this.View().onInitialized.Bind(OnInitialized);

    private void OnInitialized()
    {
        BoardObject obj = Blackboard.Current!;
        string name = obj.Tile.GetProperty<Tile.PropertySprites>(Tile.Property.Name.SpritesPlacement).Placement(obj);
        spriteRenderer.Sprite = Manager.Instance!.tileAtlas?.GetSprite(name);
    }
}
