using Brix;
using Brix.Kit;
using Brix.UI;
using Engine;
using static Brix.Kit.Parts;

namespace Gallery;

/// <summary>Every product of the store, to try buying it. Only the gallery has this door.</summary>
internal sealed class ShopTestDoor() : Door("ShopTest", DoorKind.Popup)
{
    private const float MostHeight = 1400;

    public override bool Kept => false;

    public override SceneObject Build()
    {
        SceneObject popup = Popup("Store products",
            Scroll(Look.Space.Gap,
                SceneObject.Template(ShopRows.TestRow).Hidden().Get(out SceneObject row)).AsHighAsContent(MostHeight));
        popup.Add(new ShopTestPopup { ItemTemplate = row });
        return popup;
    }
}
