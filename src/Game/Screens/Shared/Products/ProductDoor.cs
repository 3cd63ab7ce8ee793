using Brix.Q5;
using Engine;

namespace Brix;

/// <summary>
/// The product popup, for who has no spawner of his own: open it, then fill its <see cref="ProductPopup"/>.
/// </summary>
internal sealed class ProductDoor() : Door("Product", DoorKind.Popup)
{
    public override bool Kept => false;

    // Made anew, it would have lost its product.
    public override bool FollowsLanguage => true;

    public override SceneObject Build() => Widgets.ProductWindow();

    public override void OpenSample()
    {
        Doors.Open(Name);
        Doors.Get<ProductPopup>(Name).SetDailyPass("special_start");
    }
}
