using Brix.Server;

namespace Brix;

/// <summary>The pairs of a goods list as the player sees them: not every value is a count.</summary>
public static class Goods
{
    /// <summary>The name of the picture. Bits of a mask stand for things of their own: a right, a hat.</summary>
    public static string NameOf(string name, object? amount) => (name, amount) switch
    {
        ("마스크", uint bits) => ((BlackboardNet.UserMask)bits).ToString(),
        ("Helmet", uint bits and not 0) => $"Icon/Helmet{BlackboardNet.MaskToAlphabet(bits)[0]}",
        _ => name,
    };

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
