namespace Brix;

/// <summary>
/// How one number kind computes in this game. Code that knows its kind beforehand, such as a compiled formula,
/// calls these without boxing and gets the same results as from <see cref="INumerics"/>.
/// </summary>
public interface INumberKind<T> where T : struct, IComparable
{
    /// <summary>The value in this kind; zero when it is no number.</summary>
    static abstract T From(object? value);

    static abstract T Add(T a, T b);
    static abstract T Subtract(T a, T b);
    static abstract T Multiply(T a, T b);
    static abstract T Divide(T a, T b);
    static abstract T Remainder(T a, T b);
    static abstract T Negate(T v);

    static abstract T Max(T a, T b);
    static abstract T Min(T a, T b);
    static abstract T Clamp(T v, T min, T max);
    static abstract T Lerp(T a, T b, double t);

    static abstract bool Less(T a, T b);
    static abstract bool Same(T a, T b);
    static abstract int Compare(T a, T b);
}
