using Engine;

namespace Brix.UI;

/// <summary>On a popup that lists gains: the top bar counts them when it closes, before the player's eyes.</summary>
internal sealed class CountsLater : Component
{
    protected override void OnEnabled() => MainScreen.Instance?.HoldGoods(true);

    protected override void OnDisabled() => MainScreen.Instance?.HoldGoods(false);
}
