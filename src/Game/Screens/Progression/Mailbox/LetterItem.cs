using Engine;

namespace Brix;

/// <summary>The row of one letter: its words, its goods, how long it stays, and the button that collects it.</summary>
public sealed class LetterItem : Component
{
    public required Label TitleTxt { get; init; }
    public required Label DescriptionTxt { get; init; }

    /// <summary>The button of a letter that stays, and its caption.</summary>
    public required SceneObject GetBtn { get; init; }
    public required Label BtnTxt { get; init; }

    /// <summary>The button of a letter that expires, with the countdown, and its caption.</summary>
    public required SceneObject RemainGetBtn { get; init; }
    public required Label BtnTxt1 { get; init; }
    public required Countdown RemainTime { get; init; }

    public required GoodsList Items { get; init; }
    public IReadOnlyList<ItemFixed> Itemlist => Items.Cells;

    /// <summary>Where formats by the name of goods are found that come before the usual ones.</summary>
    public DataReference itemExplanes { get; set; }

    /// <summary>Raised when the letter has been collected.</summary>
    public SceneEvent ResultEvent { get; } = new();

    public string Key { get; private set; } = "";

    /// <summary>When the letter expires; 0 for never.</summary>
    public long UserRemain { get; private set; }

    public void SetDate(string id)
    {
        DictionaryReader letter = LetterBox.Mail.Dictionary(id);
        Object.Name = Key = id;
        UserRemain = letter.Long("기한");
        TitleTxt.Text = Translated(letter, "타이틀");
        DescriptionTxt.Text = Translated(letter, "설명");
        RemainGetBtn.Active = UserRemain > 0;
        GetBtn.Active = UserRemain <= 0;

        ListReader goods = letter.List("보상");
        Items.Show(goods);
        for (int i = 0; i < Itemlist.Count; i++) Itemlist[i].SetText(Count(goods.String(2 * i, "")!, goods[2 * i + 1]));
    }

    public void OnRewardBtn() => Press.Send("LetterboxOpen", new ListObject { Key }, refresh: ResultEvent.Raise);

    protected override void OnCreated() => BtnTxt.Text = BtnTxt1.Text = Words.Of("키워드/받기");

    /// <summary>A letter holds the key of a text, or words of its own, which may be the shop's.</summary>
    private static string Translated(DictionaryReader letter, string part)
    {
        string raw = letter.String(part, "")!;
        return Words.Find($"우편함/{part}/{raw}") is { Length: > 0 } text ? text : ShopWords.Today(raw);
    }

    private string Count(string good, object? amount)
    {
        string name = Goods.NameOf(good, amount);
        // The bit of a mask is one thing.
        if (name != good) amount = 1;
        if (amount is int or long) amount = NumberUnit.FromNumeric((IComparable)amount);
        string? own = (itemExplanes.Value as DictionaryObject)?.String(name, null);
        return Words.Fill(own ?? Words.Find("상품표시/" + name) ?? "{0:N0}", amount);
    }
}
