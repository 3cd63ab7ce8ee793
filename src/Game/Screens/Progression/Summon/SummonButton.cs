using Engine;

namespace Brix.Q5;

/// <summary>One way to pay for a draw: it shows what the rule would take, and is off while that would refuse.</summary>
public sealed class SummonButton : Component
{
    private const string Advert = "소환광고", Stones = "소환석", Jewels = "보석";

    private bool hasTurned;

    /// <summary>Its place among the prices of the table.</summary>
    public int Index { get; set; }

    public required Price price { get; init; }

    public bool TakesJewels => price.Goods == Jewels;

    /// <summary>Whether the screen has drawn since it opened, and last for another part than artifacts.</summary>
    public bool HasDrawnGear { get; set; }

    /// <summary>An advert's button belongs to one part, and is hidden for the others.</summary>
    public string Part
    {
        get;
        set
        {
            field = value;
            Object.Active = AdvertPart(Option) is not { } own || own == value;
            Refresh(null);
        }
    } = "";

    private ListReader Option => Tables.Of("Summon").List("소환").List(Index);
    private PathWatch Watch => field ??= new(Refresh);

    /// <summary>The part whose daily advert pays a price; none for a price in goods.</summary>
    public static string? AdvertPart(ListReader option) =>
        option.String(1, "")!.Split('/') is [Advert, string part] ? part : null;

    /// <summary>
    /// Draws. Who paid with stones here, or got gear and went on to the artifacts, is asked before his next press takes
    /// jewels: the hand is still where it was. So is everybody whose press takes jewels until they run short.
    /// </summary>
    public void Pay(Action draw)
    {
        bool isArtifact = Part == Summon.Artifacts;
        bool goesOn = TakesJewels && Object.GetUp<Summon>()!.Continue;
        if (goesOn || (isArtifact ? HasDrawnGear : hasTurned))
        {
            ExpenseQnA.Ask(goesOn ? "계속소환" : isArtifact ? "유물" : "소환", Option.Long(2), Agreed);
        }
        else
        {
            draw();
        }

        void Agreed()
        {
            hasTurned &= isArtifact;
            draw();
        }
    }

    /// <summary>Says why the button is off.</summary>
    public void Explain()
    {
        if (price.Allowed) price.Explain();
        else Toast.Refuse(Words.Of(AdvertPart(Option) is null ? "소환/유물최대" : "소환/광고끝"));
    }

    protected override void OnEnabled()
    {
        Watch.AddBelow("User", Stones, Advert, "인벤토리");
        Refresh(null);
    }

    protected override void OnDisabled()
    {
        Watch.Clear();
        HasDrawnGear = false;
    }

    private void Refresh(object? update)
    {
        long count = Option.Long(0);
        long amount = Option.Long(2);
        if (AdvertPart(Option) is { } part)
        {
            price.Allowed = Player.User.Dictionary(Advert).Long(part) >= amount;
            return;
        }

        bool takesStones = Summon.Stones(Part) >= count;
        if (Part != Summon.Artifacts) hasTurned = !takesStones && (hasTurned || price.Goods == Stones);
        if (takesStones) price.Set(Stones, count);
        else price.Set(Option.String(1, "")!, amount);
        price.Allowed = Part != Summon.Artifacts || SummonRole.ArtifactOdds() is not null;
    }
}
