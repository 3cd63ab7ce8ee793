using Brix.Kit;
using Engine;

namespace Brix.UI;

/// <summary>The card of one product in a shop of the fiefdom, named by the product's index.</summary>
public sealed class GeneralStoreItem : Component
{
    /// <summary>The price, then what is bought.</summary>
    public required ItemFixed[] Items { get; init; }
    public required Label NameTxt { get; init; }
    public required Label CountTxt { get; init; }
    public required Label FormatTxt { get; init; }
    public required Button Btn { get; init; }
    public required CostWatch Costs { get; init; }

    public Cost Price { get; private set; }
    public long TableCount { get; private set; }
    public long UserCount { get; private set; }
    public int Index { get; private set; }
    public string Key { get; private set; } = "";

    public bool IsSoldOut => UserCount >= TableCount;

    public void SetData(DictionaryReader dict, long UserCount, int Index, string Key)
    {
        this.UserCount = UserCount;
        this.Index = Index;
        this.Key = Key;
        TableCount = dict.Long("구입횟수");
        Object.Name = $"{Index}";
        Cost bought = Cost.Of(dict.List("구입"));
        bought.ShowIn(Items[1]);
        NameTxt.Text = Words.Find("아이템이름/" + bought.Goods) ?? "";
        CountTxt.Text = $"{TableCount - UserCount}/{TableCount}";
        Costs.Follow(Price = Cost.Of(dict.List("비용")));
        ShowPrice();
    }

    public void ShowPrice()
    {
        Price.ShowIn(Items[0]);
        if (!Price.IsHeld && !IsSoldOut) Items[0].SetText(Numbers.Short(Price.Amount).Colored(Look.Color.Bad));
        Btn.Interactable = !IsSoldOut && Price.IsHeld;
    }

    public void OnClick()
    {
        if (Press.Send("FiefdomBlacksmithStore", new ListObject { $"{Index}", Key }))
            Swell.Play(Items[1].Object, "reward");
    }

    protected override void OnStarted() => FormatTxt.Text = Words.Of("키워드/구입");
}
