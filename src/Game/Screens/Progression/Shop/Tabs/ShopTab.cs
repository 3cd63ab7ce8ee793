using Engine;

namespace Brix.UI;

/// <summary>The rows behind one tab of the shop. Its kinds say from which blueprint each is made.</summary>
public abstract class ShopTab : Component
{
    public List<BaseShop> ShopList { get; } = [];

    /// <summary>The blueprint for whatever is paid in jewels or mileage: no other kind of row can sell that.</summary>
    public required SceneObject EtcObj { get; init; }

    private PathWatch Watch => field ??= new(SetReset);

    public void SetAdd(DictionaryObject row)
    {
        var data = new ShopData(row);
        if (TemplateOf(data) is not { } template) return;
        if (data.IsPaidInGoods) template = EtcObj;

        SceneObject copy = template.Clone(template.Parent);
        copy.Name = data.id;
        copy.Active = data.GetConditions();
        if (copy.Get<BaseShop>() is not { } shop) return;
        shop.SetData(data);
        ShopList.Add(shop);
    }

    public void SetReset()
    {
        foreach (BaseShop shop in ShopList) shop.SetData();
    }

    /// <summary>None for a row that has no place in the tab.</summary>
    protected abstract SceneObject? TemplateOf(ShopData data);

    protected override void OnEnabled()
    {
        // The store may deliver a purchase that no row waits for, a new day gives back what was sold out, and some
        // goods are sold from a stage on.
        Watch.AddBelow("User", "결제기록", "스테이지/오픈");
        SetReset();
    }

    protected override void OnDisabled() => Watch.Clear();
}
