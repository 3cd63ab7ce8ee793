using System.Globalization;
using ContentBuild.Tables;

namespace ContentBuild.Check;

/// <summary>
/// An offer's "X3" is a promise: what it holds would cost three times as much by itself.
/// And whoever pays money for a bundle gets no less than the jewels that the same money brings.
/// It is reckoned in jewels, at the least that the shop asks; what no jewels buy adds nothing.
/// </summary>
internal sealed class OfferWorth
{
    private const string Jewels = "보석", Money = "현금";
    private const int DaysOfSubscription = 30;

    private readonly List<(double Price, double Jewels)> packs = [];
    private readonly Dictionary<string, double> prices = new() { [Jewels] = 1 };

    private OfferWorth(IEnumerable<Node> usual)
    {
        foreach (Node row in usual)
        {
            if (Goods(row, "구입비용") is not [var (paid, price)] || price <= 0) continue;
            if (Goods(row, "일일보상").Any() || Goods(row, "보상") is not [var (good, count)]) continue;
            if (paid == Money && good == Jewels) packs.Add((price, count));
            else if (paid == Jewels)
                prices[good] = Math.Min(prices.GetValueOrDefault(good, double.MaxValue), price / count);
        }
    }

    public static IEnumerable<(TableFile File, Node Place, string Text)> Untrue(IEnumerable<TableFile> files)
    {
        TableFile? shop = files.FirstOrDefault(file => file is { Name: OfferNames.Table, Language: null });
        ICollection<Node> rows = [.. shop?.Content!.Entries?.Values ?? []];
        var worth = new OfferWorth(rows.Where(row => Told(row) == 0));
        foreach (Node row in rows)
        {
            double held = worth.Held(row), instead = worth.Instead(row), times = instead > 0 ? held / instead : 0;
            if (Told(row) > times)
                yield return (shop!, row["가치"]!, string.Create(CultureInfo.InvariantCulture,
                    $"This offer is worth {times:0.0} times its price, so it can't say X{Told(row)}."));
            else if (held < instead && IsBundle(row))
                yield return (shop!, row["보상"]!, string.Create(CultureInfo.InvariantCulture,
                    $"This bundle is worth {held:0} jewels, and its price buys {instead:0}."));
        }
    }

    private static double Told(Node row) => row["가치"] is { } badge ? Number(badge) : 0;

    /// <summary>A pass and a mask aren't: they open what stands elsewhere.</summary>
    private static bool IsBundle(Node row) => Goods(row, "구입비용") is [(Money, _)]
        && row["메인탭"]?.Value is not "패스" && Goods(row, "보상").All(pair => pair.Name != "마스크");

    private double Held(Node row) => Total(row, "보상") + DaysOfSubscription * Total(row, "일일보상");

    private double Total(Node row, string column) =>
        Goods(row, column).Sum(pair => pair.Count * prices.GetValueOrDefault(pair.Name));

    /// <summary>The jewels that the same price brings by itself.</summary>
    private double Instead(Node row) => Goods(row, "구입비용") is not [var (paid, price)] ? 0
        : paid != Money ? price * prices.GetValueOrDefault(paid)
        : packs.Where(pack => pack.Price <= price).Select(pack => pack.Jewels * price / pack.Price)
            .DefaultIfEmpty().Max();

    private static List<(string Name, double Count)> Goods(Node row, string column) =>
        [.. (row[column]?.Elements ?? []).Chunk(2).Select(pair => ($"{pair[0].Value}", Number(pair[^1])))];

    /// <summary>Some goods come with a name or a mask in place of a number.</summary>
    private static double Number(Node node) =>
        node.Value is IConvertible and not string ? Convert.ToDouble(node.Value, CultureInfo.InvariantCulture) : 0;
}
