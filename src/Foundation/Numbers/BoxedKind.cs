/*
 * Computes with boxed numbers whose kinds may differ. Of reads the NumberKind of each operand and
 * returns the entry of one shared table that stands at the greatest of them; that entry converts
 * every operand into its own kind, computes there and boxes the result. The caller passes the same
 * operands twice, first to Of and then to the operation, as INumerics does. The entries hold no
 * state, so one instance of each serves all callers.
 */
namespace Brix;

/// <summary>The arithmetic of one number kind over boxed values, which it first takes into its own kind.</summary>
internal abstract class BoxedKind
{
    /// <summary>
    /// The index is the NumberKind value, so the order here must be that of the enum, and a kind
    /// added there needs its entry at the same place. None is 0 and shares the int arithmetic with
    /// Int, so two values that are no numbers still give an int.
    /// </summary>
    private static readonly BoxedKind[] kinds =
    [
        new BoxedKind<int, IntKind>(), // for values that are no numbers
        new BoxedKind<int, IntKind>(),
        new BoxedKind<long, LongKind>(),
        new BoxedKind<Int128, Int128Kind>(),
        new BoxedKind<Int256, Int256Kind>(),
        new BoxedKind<IntInfinity, IntInfinityKind>(),
        new BoxedKind<float, FloatKind>(),
        new BoxedKind<double, DoubleKind>(),
    ];

    public static BoxedKind Of(IComparable? v) => kinds[(int)INumerics.KindOf(v)];

    /// <summary>
    /// The enum runs from narrow to wide, so the greater value wins: an int (1) with a double (7)
    /// computes as double. A null has kind None (0) and never widens the other operand.
    /// </summary>
    public static BoxedKind Of(IComparable? a, IComparable? b) =>
        kinds[Math.Max((int)INumerics.KindOf(a), (int)INumerics.KindOf(b))];

    /// <summary>
    /// The limits of a clamp count too: an int held between two long limits comes back as a long.
    /// </summary>
    public static BoxedKind Of(IComparable? a, IComparable? b, IComparable? c) =>
        kinds[Math.Max((int)INumerics.KindOf(a), Math.Max((int)INumerics.KindOf(b), (int)INumerics.KindOf(c)))];

    public abstract IComparable Add(IComparable? a, IComparable? b);
    public abstract IComparable Subtract(IComparable? a, IComparable? b);
    public abstract IComparable Multiply(IComparable? a, IComparable? b);
    public abstract IComparable Divide(IComparable? a, IComparable? b);
    public abstract IComparable Remainder(IComparable? a, IComparable? b);
    public abstract IComparable Negate(IComparable? v);
    public abstract IComparable Max(IComparable? a, IComparable? b);
    public abstract IComparable Min(IComparable? a, IComparable? b);
    public abstract IComparable Clamp(IComparable? v, IComparable? min, IComparable? max);
    /// <summary>
    /// t takes no part in the choice of the kind, so two ints give an int even though t is a
    /// double.
    /// </summary>
    public abstract IComparable Lerp(IComparable? a, IComparable? b, double t);
    public abstract bool Less(IComparable? a, IComparable? b);
    public abstract bool Same(IComparable? a, IComparable? b);
    public abstract int Compare(IComparable? a, IComparable? b);
}

/// <summary>
/// TKind is used for its static methods alone and is never instantiated. Each operation passes its
/// operands through TKind.From, which by its contract gives zero for a value that is no number, so
/// nulls need no test here.
/// </summary>
internal sealed class BoxedKind<T, TKind> : BoxedKind where T : struct, IComparable where TKind : INumberKind<T>
{
    public override IComparable Add(IComparable? a, IComparable? b) => TKind.Add(TKind.From(a), TKind.From(b));
    public override IComparable Subtract(IComparable? a, IComparable? b) =>
        TKind.Subtract(TKind.From(a), TKind.From(b));
    public override IComparable Multiply(IComparable? a, IComparable? b) =>
        TKind.Multiply(TKind.From(a), TKind.From(b));
    public override IComparable Divide(IComparable? a, IComparable? b) => TKind.Divide(TKind.From(a), TKind.From(b));
    public override IComparable Remainder(IComparable? a, IComparable? b) =>
        TKind.Remainder(TKind.From(a), TKind.From(b));
    public override IComparable Negate(IComparable? v) => TKind.Negate(TKind.From(v));
    public override IComparable Max(IComparable? a, IComparable? b) => TKind.Max(TKind.From(a), TKind.From(b));
    public override IComparable Min(IComparable? a, IComparable? b) => TKind.Min(TKind.From(a), TKind.From(b));
    public override IComparable Clamp(IComparable? v, IComparable? min, IComparable? max) =>
        TKind.Clamp(TKind.From(v), TKind.From(min), TKind.From(max));
    public override IComparable Lerp(IComparable? a, IComparable? b, double t) =>
        TKind.Lerp(TKind.From(a), TKind.From(b), t);
    public override bool Less(IComparable? a, IComparable? b) => TKind.Less(TKind.From(a), TKind.From(b));
    public override bool Same(IComparable? a, IComparable? b) => TKind.Same(TKind.From(a), TKind.From(b));
    public override int Compare(IComparable? a, IComparable? b) => TKind.Compare(TKind.From(a), TKind.From(b));
}
