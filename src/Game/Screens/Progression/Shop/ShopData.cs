using Brix.Server;

namespace Brix.UI;

/// <summary>What the shop's screens need of one row of the table "Shop".</summary>
public readonly struct ShopData
{
    /// <summary>The kinds of price that are no goods of the player's.</summary>
    public const string Money = "현금", Advert = "광고";

    public readonly string id, shopeky, maintab, subtab, openid, shopenable;

    /// <summary>Purchases allowed in the period <see cref="limite"/>; 0 for any number.</summary>
    public readonly int shopcount;

    public readonly string limite, OpenCondition, PurchaseHide;
    public readonly long Gain;
    public readonly string Badges;
    public readonly string[] dailynames;
    public readonly long[] dailycounts;
    public readonly string PuchaseType;
    public readonly ListReader Conditionslist;

    public ShopData(DictionaryReader row)
    {
        id = Text("ID");
        shopeky = Text("결제");
        maintab = Text("메인탭");
        subtab = Text("서브탭");
        openid = OpenCondition = Text("오픈");
        shopenable = PurchaseHide = Text("숨김");
        shopcount = row.Int("구입횟수");
        limite = Text("구입제한");
        Gain = row.Long("가치");
        Badges = Text("배지");

        ListReader daily = row.List("일일보상");
        dailynames = [.. Enumerable.Range(0, daily.Count / 2).Select(i => daily.String(2 * i, "")!)];
        dailycounts = [.. Enumerable.Range(0, daily.Count / 2).Select(i => daily.Long(2 * i + 1))];
        PuchaseType = row.List("구입비용").String(0, "")!;
        Conditionslist = row.List("조건");

        string Text(string column) => row.String(column, "")!;
    }

    /// <summary>The row as the table has it now.</summary>
    public DictionaryReader Row => Tables.Of("Shop").Dictionary(id);

    public long Price => Row.List("구입비용").Long(1);
    public bool IsPaidInGoods => PuchaseType is "보석" or "마일리지";

    /// <summary>The key of the period's text in "String/구매제한"; empty for one that has none.</summary>
    public string Period => limite switch
    {
        "계정" or "일일" => limite,
        "30일" => "30",
        _ => "",
    };

    public bool GetConditions() => BlackboardNet.Conditions(Conditionslist);
}
