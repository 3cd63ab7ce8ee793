using Engine;

namespace Brix.UI;

/// <summary>The palace does no work of its own: its sheet tells how it grows.</summary>
public sealed class RoyalPalaceFiefdomPopup : BaseFiefdomPopup
{
    public required SceneObject InfoObj { get; init; }

    public void OnInfoBtn()
    {
        InfoObj.Active = Architecture!.Object.Active = true;
        Architecture.SetData(Estate.Of(Key).Record, Key);
    }
}
