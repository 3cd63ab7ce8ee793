using Brix.Core;
using Engine;

namespace Brix.Q5;

/// <summary>
/// Lays out a profile: a choice for each character's face, and an element for each of some goods and stats, named
/// after its key.
/// </summary>
public sealed class UserProperties : Component
{
    private SceneObject[] icons = [];
    private bool started;

    /// <summary>Empty for the player.</summary>
    public string userID { get; set; } = "";
    public required SceneObject iconItem { get; init; }
    public required SceneObject currencyItem { get; init; }
    public required SceneObject propertyItem { get; init; }
    public required List<string> currencies { get; init; }
    public required List<string> properties { get; init; }

    public DictionaryReader User => userID.Length == 0 ? Player.User : default;

    protected override void OnCreated()
    {
        string[] characters = [.. Data.Root.Dictionary("Characters", true).Keys];
        icons = iconItem.InstantiateSceneObjects(characters.Length, characters);
        foreach (SceneObject icon in icons)
            (icon.Find("Icon") ?? icon).Get<Image>()!.Sprite =
                SpriteAtlasLoader.GetSprite("Icon", "Character" + icon.Name);
        foreach (SceneObject item in currencyItem.InstantiateSceneObjects(currencies.Count, currencies)) item.ToFront();
        foreach (SceneObject item in propertyItem.InstantiateSceneObjects(properties.Count, properties)) item.ToFront();
    }

    protected override void OnStarted()
    {
        started = true;
        OnEnabled();
    }

    protected override void OnEnabled()
    {
        if (!started) return;
        DictionaryReader user = User;
        foreach (SceneObject icon in icons)
        {
            Toggle toggle = icon.Get<Toggle>()!;
            toggle.Interactable =
                icon.Name == user.String("CreatureID", "") || user.Dictionary("동료정보").ContainsKey(icon.Name);
            if (icon.Name == BlackboardQ5.IconName(user)) toggle.IsOn = true;
        }
    }
}
