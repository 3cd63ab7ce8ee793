namespace Brix;

public partial interface INumerics
{
    static IComparable Add(IComparable? a, IComparable? b) => BoxedKind.Of(a, b).Add(a, b);
    static IComparable Subtract(IComparable? a, IComparable? b) => BoxedKind.Of(a, b).Subtract(a, b);
    static IComparable Multiple(IComparable? a, IComparable? b) => BoxedKind.Of(a, b).Multiply(a, b);
    static IComparable Divide(IComparable? a, IComparable? b) => BoxedKind.Of(a, b).Divide(a, b);
    static IComparable Remainder(IComparable? a, IComparable? b) => BoxedKind.Of(a, b).Remainder(a, b);
    static IComparable Max(IComparable? a, IComparable? b) => BoxedKind.Of(a, b).Max(a, b);
    static IComparable Min(IComparable? a, IComparable? b) => BoxedKind.Of(a, b).Min(a, b);

    /// <summary>-v in its own kind; int 0 when it is no number.</summary>
    static IComparable Negate(IComparable? v) => BoxedKind.Of(v).Negate(v);

    /// <summary>Limits v to [a, b]. Among plain numbers a limit a above b is an argument error.</summary>
    static IComparable Clamp(IComparable? v, IComparable? a, IComparable? b) => BoxedKind.Of(v, a, b).Clamp(v, a, b);

    /// <summary>-1, 0 or 1; the only comparison that minds the signs of an <see cref="Brix.IntInfinity"/>.</summary>
    static int CompareTo(IComparable? a, IComparable? b) => BoxedKind.Of(a, b).Compare(a, b);

    /// <summary>int 1 when a is less than b, else int 0.</summary>
    static IComparable Step(IComparable? a, IComparable? b) => IsLess(a, b) ? 1 : 0;

    /// <summary>The comparisons a formula can name, at the index of their function.</summary>
    static readonly string[] Conditionals = ["==", "!=", ">", ">=", "<", "<="];

    /// <summary>Each gives c when its comparison holds between a and b, else d.</summary>
    static readonly Func<IComparable?, IComparable?, IComparable?, IComparable?, IComparable?>[] ConditionFunctions =
    [
        (a, b, c, d) => IsSame(a, b) ? c : d,
        (a, b, c, d) => IsSame(a, b) ? d : c,
        (a, b, c, d) => IsLess(b, a) ? c : d,
        (a, b, c, d) => IsLess(b, a) || IsSame(a, b) ? c : d,
        (a, b, c, d) => IsLess(a, b) ? c : d,
        (a, b, c, d) => IsLess(a, b) || IsSame(a, b) ? c : d,
    ];

    static IComparable? Clip(IComparable? a, int test, IComparable? b, IComparable? c, IComparable? d) =>
        ConditionFunctions[test](a, b, c, d);

    private static bool IsLess(IComparable? a, IComparable? b) => BoxedKind.Of(a, b).Less(a, b);
    private static bool IsSame(IComparable? a, IComparable? b) => BoxedKind.Of(a, b).Same(a, b);
}
