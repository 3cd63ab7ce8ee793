using Brix.Kit;
using Brix.Server;
using Engine;

namespace Brix;

/// <summary>
/// The price on a button. While the player is short of it, the number is red and the button off; it follows what he
/// has.
/// </summary>
public sealed class Price : Component
{
    private string[]? heard;
    private bool paid;

    public required Selectable button { get; init; }
    public required Image icon { get; init; }
    public required Label number { get; init; }

    /// <summary>The name of goods or the id of an item; empty while the button costs nothing.</summary>
    public string Goods { get; private set; } = "";
    public IComparable Amount { get; private set; } = 0L;

    /// <summary>Whether all but the price lets the button be pressed.</summary>
    public bool Allowed
    {
        get;
        set
        {
            field = value;
            Refresh(null);
        }
    } = true;

    public bool CanPay => Goods.Length == 0 || INumerics.CompareTo(Owned, Amount) >= 0;

    private bool IsItem => char.IsAsciiDigit(Goods[0]);
    private IComparable Owned => IsItem ? BlackboardNet.GetGoodsCount(Player.User, Goods) : Player.User.Numeric(Goods);

    public void Set(string goods, IComparable amount)
    {
        Goods = goods;
        Amount = amount;
        icon.Object.Active = number.Object.Active = goods.Length > 0;
        if (goods.Length > 0) icon.Sprite = ItemLook.Of(goods).Icon;
        Listen(EnabledInHierarchy);
        Write();
    }

    /// <summary>The path below "String" of the text that says that the player is short of these goods.</summary>
    public static string ShortOf(string goods) =>
        Words.Find($"설명/{goods}부족") is null ? "설명/마일리지부족" : $"설명/{goods}부족";

    /// <summary>Says what is lacking, when it is the price that keeps the button off.</summary>
    public void Explain()
    {
        if (Allowed && !CanPay) Toast.Refuse(Words.Of(ShortOf(Goods)));
    }

    protected override void OnEnabled()
    {
        Listen(true);
        Write();
    }

    protected override void OnDisabled() => Listen(false);

    private void Listen(bool listens)
    {
        if (heard is not null) DataUpdateEvent.Remove(Refresh, heard);
        heard = listens && Goods.Length > 0 ? ["User", IsItem ? "인벤토리" : Goods] : null;
        if (heard is not null) DataUpdateEvent.Add(Refresh, heard);
    }

    // PERF: gold changes with every monster; the text is made only when its colour turns.
    private void Refresh(object? update)
    {
        if (CanPay != paid) Write();
        else button.Interactable = Allowed && paid;
    }

    private void Write()
    {
        paid = CanPay;
        string amount = Numbers.Short(Amount);
        number.Text = paid ? amount : amount.Colored(Look.Color.Bad);
        button.Interactable = Allowed && paid;
    }
}
