namespace Brix;

/// <summary>
/// Ready-made objects for the values that fill most tables, so that a table does not hold thousands of equal ones.
/// </summary>
internal static class Boxed
{
    private const int Smallest = -16, Largest = 1024;

    private static readonly IComparable[] longs =
        [.. Enumerable.Range(Smallest, Largest - Smallest + 1).Select(n => (IComparable)(long)n)];

    public static readonly object True = true, False = false;

    public static readonly IComparable Zero = 0, One = 1;

    public static object Bool(bool value) => value ? True : False;

    public static IComparable Long(long value) => value is >= Smallest and <= Largest ? longs[value - Smallest] : value;
}
