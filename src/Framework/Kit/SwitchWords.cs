using Engine;

namespace Brix.Kit;

/// <summary>Hands presses on a part to the switch that stands in it.</summary>
internal sealed class SwitchWords : Component, IPointerClick
{
    public required Toggle Switch { get; init; }

    public void OnPointerClick(PointerEvent pointer) => Switch.OnPointerClick(pointer);
}
