using System.Globalization;

namespace Brix;

/// <summary>How numbers are written on every screen.</summary>
public static class Numbers
{
    /// <summary>An amount of any kind in eight characters at most: "12,480", "918,204C".</summary>
    public static string Short(IComparable? amount) =>
        string.Format(CultureInfo.CurrentCulture, "{0:N0}", NumberUnit.FromNumeric(amount));

    /// <summary>What comes in small parts, with its tenths while they matter: "0.7", "3", "120".</summary>
    public static string Tenths(long tenths) => tenths >= 1000 || tenths % 10 == 0
        ? Short(tenths / 10)
        : string.Format(CultureInfo.CurrentCulture, "{0:N1}", tenths / 10m);

    /// <summary>How far something has come: "7 / 10".</summary>
    public static string OutOf(IComparable? part, IComparable? whole) => $"{Short(part)} / {Short(whole)}";

    public static string Level(long level) => string.Create(CultureInfo.InvariantCulture, $"Lv.{level}");
}
