/*
 * Reports each summon option that costs less than its artifacts sell for, provided that price and
 * sale use the same currency.
 */
using System.Globalization;

namespace ContentBuild.Check;

/// <summary>Artifacts can be sold, so a summon that costs less than they bring would never end.</summary>
internal static class SummonPrices
{
    public const string Summons = "Assets/Data/Table/Summon", Sales = "Assets/Data/Table/Manager";

    public static IEnumerable<(Node Place, string Text)> TooLow(Node summons, Node sales)
    {
        if (summons["소환"]?.Elements is not { } options || sales["유물판매"] is not { } sale) yield break;
        foreach (Node option in options)
        {
            // With 10 artifacts that sell for 5 each, a price of 50 passes and 49 is reported. A
            // missing number counts as 0.
            long count = Number(option["0"]), price = Number(option["2"]), worth = count * Number(sale["1"]);
            if (Equals(option["1"]?.Value, sale["0"]?.Value) && price < worth)
                yield return (option, $"{count} artifacts sell for {worth}, so their summon can't cost {price}.");
        }
    }

    private static long Number(Node? node) => Convert.ToInt64(node?.Value, CultureInfo.InvariantCulture);
}
