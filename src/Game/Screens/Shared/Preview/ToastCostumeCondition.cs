using Engine;

namespace Brix.UI;

/// <summary>
/// Tells how a locked face, costume or hat is obtained. Which one it is says the last letter of its picture's name.
/// </summary>
public sealed class ToastCostumeCondition : Component
{
    public void TryCostumeToast(Image image) => TryIconToast(image);

    public void TryIconToast(Image image) =>
        Toast.Show(Words.Of("설명/의상획득", Table.DataFind(Data.Root, 0, "Characters", KeyOf(image), "이름")));

    public void TryHelmetToast(Image image)
    {
        string key = KeyOf(image);
        foreach ((string level, object? row) in Data.Root.Dictionary("Promotion", false) ?? [])
        {
            if (row is not DictionaryObject step || step.String("보상", null) != key) continue;
            Toast.Show(Words.Of("설명/투구획득", Math.Max(1, Core.Utility.TryParse(level, 0))));
            return;
        }
    }

    private static string KeyOf(Image image) =>
        SpriteAtlasLoader.FindSpriteKey(image.Sprite) is [.., var last] ? $"{last}" : "";
}
