using Engine;

namespace Brix.UI;

/// <summary>
/// Every purchase says where it went. The rows that sell can't: one that may be bought once is gone before the store
/// has answered.
/// </summary>
internal sealed class PurchaseFixture : Fixture
{
    public override void Install(MainScreen main) => main.Keep("Purchases").Add<News>();

    private sealed class News : Component
    {
        protected override void OnEnabled() => InApp.Instance?.onConfirmProduct.Add(Tell);

        protected override void OnDisabled() => InApp.Instance?.onConfirmProduct.Remove(Tell);

        private static void Tell(string id, StoreProduct product) => Toast.Show(Words.Of("설명/상품구매"));
    }
}
