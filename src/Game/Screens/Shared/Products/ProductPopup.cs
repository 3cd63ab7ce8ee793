using Brix.UI;
using Engine;

namespace Brix.Q5;

/// <summary>A screen that sells a pass through the product popup.</summary>
public interface IPassShop
{
    /// <summary>The pass was bought.</summary>
    void OnPassPurchas();
}

/// <summary>
/// Presents one product before it is bought: its goods, how good a bargain it is, and how long an offer still stands.
/// </summary>
public sealed class ProductPopup : Component
{
    public const string Address = "Assets/UI/Prefab/ProductPopup";

    /// <summary>The global key action by which the offer button is told to look for the next offer.</summary>
    public const string OfferBought = "돌발상품/갱신";

    private const int EndTime = 2;

    private Routine? countdown;

    public required Product PassPurchaseProduct { get; init; }
    public IPassShop? Pass { get; private set; }
    public string Shopkey { get; private set; } = "";

    /// <summary>Releasing it closes the popup.</summary>
    public required BrixObject brixObject { get; init; }
    public required Label TimerTxt { get; init; }
    public required SceneObject TimeObj { get; init; }
    public int ShopIndex { get; private set; }
    public required SceneObject GainObj { get; init; }
    public required Label GainTxt { get; init; }
    public string ShopGroup { get; private set; } = "";

    public void SetData(IPassShop? pass, string id, string key)
    {
        Pass = pass ?? Pass;
        Shopkey = key;
        DictionaryReader row = Show(id);
        if (!TimeObj.Active) return;
        ShopGroup = row.String("그룹", "")!;
        ShopIndex = row.Int("Index");
        Stop(countdown);
        countdown = Run(RemainShop());
    }

    public void SetDailyPass(string id) => Show(id);

    /// <summary>Tells whoever opened the popup that the product was bought.</summary>
    public void OnPassShop()
    {
        if (Pass is not null) Pass.OnPassPurchas();
        else KeyAction.Do(OfferBought);
    }

    public IEnumerator<Wait?> RemainShop()
    {
        long end = Player.User.Dictionary("돌발상품팝업").List(ShopGroup).Long(EndTime), shown = long.MinValue;
        while (true)
        {
            long left = end - Web.Timer.Epoch;
            if (left != shown) TimerTxt.Text = RemainText.Clock(shown = left);
            yield return Wait.EndOfFrame;
            if (left <= 0) break;
        }
        if (brixObject.Object.Active) brixObject.Release();
    }

    protected override void OnDisabled() => Stop(countdown);

    private DictionaryReader Show(string id)
    {
        PassPurchaseProduct.ID = id;
        DictionaryReader row = Tables.Of("Shop").Dictionary(id);
        TimeObj.Active = row.String("메인탭", "") == "이벤트";
        long value = row.Long("가치");
        GainObj.Active = value > 0;
        if (value > 0) GainTxt.Text = $"X{value}";
        return row;
    }
}
