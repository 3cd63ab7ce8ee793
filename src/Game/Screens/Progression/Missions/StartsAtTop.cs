using Engine;

namespace Brix;

/// <summary>Turns a list back to its beginning when it is opened: what can be claimed has moved there.</summary>
internal sealed class StartsAtTop : Component
{
    protected override void OnEnabled() => Object.Get<ScrollView>()!.VerticalPosition = 1;
}
