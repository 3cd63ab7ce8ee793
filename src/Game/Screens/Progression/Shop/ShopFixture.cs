using Engine;

namespace Brix.UI;

/// <summary>Lets any screen send the player to the shop's jewels or bundles.</summary>
internal sealed class ShopFixture : Fixture
{
    public override void Install(MainScreen main) => main.Keep("Shop").Add(new KeyAction
    {
        global = true,
        keyActions = [Way("상점이동/보석", "Goods"), Way("상점이동/패키지", "Package")],
    });

    private static KeyAction.Key Way(string action, string tab) => KeyAction.Key.Of(action, () =>
    {
        Doors.ClosePopups();
        (Doors.Lead("Shop", tab) as Toggle)?.IsOn = true;
    });
}
