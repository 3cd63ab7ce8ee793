using System.Globalization;
using Brix.Server;

namespace Brix;

/// <summary>The pairs of a goods list as the player sees them: not every value is a count.</summary>
public static class Goods
{
    public const string Hat = "Helmet";

    private const string HatPicture = "Icon/" + Hat;

    /// <summary>The name of the picture. Bits of a mask stand for things of their own: a right, a hat.</summary>
    public static string NameOf(string name, object? amount) => (name, amount) switch
    {
        ("마스크", uint bits) => ((BlackboardNet.UserMask)bits).ToString(),
        (Hat, uint bits and not 0) => HatPicture + BlackboardNet.MaskToAlphabet(bits)[0],
        _ => name,
    };

    /// <summary>Under which key its texts stand: each hat has a picture of its own, but all are told as one.</summary>
    public static string KindOf(string name) => name.StartsWith(HatPicture, StringComparison.Ordinal) ? Hat : name;

    /// <summary>What is gained, as one line tells it.</summary>
    public static string Line(string name, NumberUnit count) =>
        string.Format(CultureInfo.CurrentCulture, "{0} +{1:N0}",
            char.IsAsciiDigit(name[0])
                ? Tables.Of("Inventory").Dictionary(name).String("이름", "")
                : Words.Of("아이템이름/" + KindOf(name)),
            count);

    /// <summary>The same for all that several prices come to.</summary>
    public static string Sum(IEnumerable<ListObject> prices) =>
        Join(prices
            .SelectMany(price => Enumerable.Range(0, price.Count / 2)
                .Select(i => (Name: price.String(2 * i, "")!, Count: price.Long(2 * i + 1, 0))))
            .GroupBy(good => good.Name, good => good.Count)
            .Select(good => Line(good.Key, (NumberUnit)good.Sum())));

    /// <summary>A line ends between two of them, never before a count.</summary>
    public static string Join(IEnumerable<string> lines) => string.Join("   ", lines.Select(Words.Unbroken));

    /// <summary>Fills a cell with one pair. A chance reads as a percentage; bits and texts have no number.</summary>
    public static void ShowGoods(this IItem item, string name, object? amount)
    {
        bool counts = INumerics.KindOf(amount) != NumberKind.None
            && amount is not (uint or double or float) && name != "패스_일일";
        item.Initialize(NameOf(name, amount), counts ? NumberUnit.FromNumeric(amount as IComparable) : default);
        if (!counts)
            item.SetText(amount is double or float ? MiniMath.ToPercentString(INumerics.ToDouble(amount, 0), 1) : "");
    }
}
