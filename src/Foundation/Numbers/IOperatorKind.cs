/*
 * Answers the operations of INumberKind with the operators of T, as default implementations. From
 * and Lerp get none, so a kind built on this must supply both, and it may replace any other.
 */
using System.Numerics;

namespace Brix;

/// <summary>A kind whose arithmetic is that of its operators; what it does differently it says itself.</summary>
public interface IOperatorKind<T> : INumberKind<T>
    where T : struct, IComparable, IComparable<T>, IAdditionOperators<T, T, T>, ISubtractionOperators<T, T, T>,
    IMultiplyOperators<T, T, T>, IDivisionOperators<T, T, T>, IModulusOperators<T, T, T>, IUnaryNegationOperators<T, T>,
    IComparisonOperators<T, T, bool>
{
    static T INumberKind<T>.Add(T a, T b) => a + b;
    static T INumberKind<T>.Subtract(T a, T b) => a - b;
    static T INumberKind<T>.Multiply(T a, T b) => a * b;
    static T INumberKind<T>.Divide(T a, T b) => a / b;
    static T INumberKind<T>.Remainder(T a, T b) => a % b;
    static T INumberKind<T>.Negate(T v) => -v;
    static T INumberKind<T>.Max(T a, T b) => a >= b ? a : b;
    static T INumberKind<T>.Min(T a, T b) => a <= b ? a : b;
    /// <summary>
    /// Tests min first and never throws: with min 5 and max 3, a v of 1 gives 5 and a v of 6 gives
    /// 3.
    /// </summary>
    static T INumberKind<T>.Clamp(T v, T min, T max) => v < min ? min : v > max ? max : v;
    static bool INumberKind<T>.Less(T a, T b) => a < b;
    static bool INumberKind<T>.Same(T a, T b) => a == b;
    static int INumberKind<T>.Compare(T a, T b) => a.CompareTo(b);
}
