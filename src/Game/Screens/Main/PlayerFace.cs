using Engine;

namespace Brix;

/// <summary>Shows the face that the player has chosen.</summary>
internal sealed class PlayerFace : Component
{
    private static readonly string[] user = ["User"];
    private string shown = "";

    protected override void OnEnabled()
    {
        DataUpdateEvent.Add(Show, user);
        Show(null);
    }

    protected override void OnDisabled() => DataUpdateEvent.Remove(Show, user);

    private void Show(object? update)
    {
        string face = BlackboardQ5.IconName(Player.User);
        if (face != shown && SpriteAtlasLoader.GetSprite("Icon/Character" + face) is { } picture)
        {
            shown = face;
            Object.Get<Image>()!.Sprite = picture;
        }
    }
}
