using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

/// <summary>
/// What a press costs: the good's picture and the amount, red while the player has too little. It follows his goods while it shows,
/// and keeps the button around it off until he can pay and nothing else stands against it.
/// </summary>
public sealed class Price : Component
{
    private Image picture = null!;
    private Label text = null!;
    private Color usual;
    private string[]? watched;

    /// <summary>The good's path below "User".</summary>
    public string Good { get; private set; } = "";

    public IComparable Amount { get; private set; } = 0;

    /// <summary>Whether all but the price allows the press.</summary>
    public bool Allowed
    {
        get;
        set
        {
            field = value;
            Show(null);
        }
    } = true;

    public bool CanPay => INumerics.CompareTo(Owned, Amount) >= 0;

    private IComparable Owned => (watched is null ? null : Table.DataFind(Data.Root, 0, watched) as IComparable) ?? 0;

    /// <param name="color">Of the amount while it can be paid: <c>TextOnGold</c> on a golden button.</param>
    public static SceneObject Make(Color? color = null, TextKind kind = TextKind.Heading)
    {
        SceneObject part = Line(Look.Space.Tight,
            Icon("gold", 48).Get(out Image picture),
            Text("", kind).Heavy().Unbroken().With<OwnColor>(_ => { }).Get(out Label text)).Named("Price");
        part.Add<Price>(p => (p.picture, p.text, p.usual) = (picture, text, color ?? Look.Color.GoldText));
        return part;
    }

    /// <param name="good">"골드", "보석" or any other counter of the player's; its picture is that of its last key.</param>
    public void Set(string good, IComparable amount)
    {
        if (good != Good)
        {
            Watch(false);
            (Good, watched) = (good, ["User", .. good.ToCachedKeys()]);
            picture.Sprite = SpriteAtlasLoader.GetSprite(watched[^1]);
            Watch(EnabledInHierarchy);
        }
        Amount = amount;
        text.Text = Numbers.Short(amount);
        Show(null);
    }

    protected override void OnEnabled()
    {
        Watch(true);
        Show(null);
    }

    protected override void OnDisabled() => Watch(false);

    private void Watch(bool on)
    {
        if (watched is null) return;
        DataUpdateEvent.Remove(Show, watched);
        if (on) DataUpdateEvent.Add(Show, watched);
    }

    private void Show(object? update)
    {
        bool pays = CanPay;
        text.Color = !pays ? Look.Color.Bad : Allowed ? usual : Look.Color.TextOff;
        Object.GetUp<Button>(inactive: true)?.Interactable = pays && Allowed;
    }
}
