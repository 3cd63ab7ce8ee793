/*
 * Does the arithmetic of 256-bit two's complement numbers. Sums and differences work on 128-bit
 * halves, products on four 64-bit words, and what exceeds 256 bits is dropped. Division takes the
 * magnitudes, divides them by a short path or through BigInteger, and sets the signs last.
 */
using System.Numerics;

namespace Brix;

public readonly partial struct Int256
{
    public static Int256 operator +(Int256 a, Int256 b)
    {
        UInt128 low = unchecked(a.Low + b.Low);
        // An unsigned sum that wrapped is smaller than either operand: all ones plus 1 gives 0,
        // hence a carry of 1.
        UInt128 carry = low < a.Low ? UInt128.One : UInt128.Zero;
        return new(unchecked(a.High + b.High + carry), low);
    }

    public static Int256 operator -(Int256 a, Int256 b)
    {
        UInt128 borrow = a.Low < b.Low ? UInt128.One : UInt128.Zero;
        return new(unchecked(a.High - b.High - borrow), unchecked(a.Low - b.Low));
    }

    public static Int256 operator -(Int256 v) => default(Int256) - v;

    public static Int256 operator *(Int256 a, Int256 b)
    {
        // Least significant word first, so that x[i] * y[j] belongs to word i + j. Words from 4 on
        // are dropped, which makes the loop right for negative operands too.
        ReadOnlySpan<ulong> x = [a.d, a.c, a.b, a.a], y = [b.d, b.c, b.b, b.a];
        Span<ulong> product = stackalloc ulong[4];
        product.Clear();
        for (int i = 0; i < 4; i++)
        {
            ulong carry = 0;
            for (int j = 0; i + j < 4; j++)
            {
                // Cannot overflow: (2^64 - 1)^2 + 2 * (2^64 - 1) is exactly 2^128 - 1.
                UInt128 sum = (UInt128)x[i] * y[j] + product[i + j] + carry;
                product[i + j] = (ulong)sum;
                carry = (ulong)(sum >> 64);
            }
        }
        return new(product[3], product[2], product[1], product[0]);
    }

    public static Int256 operator /(Int256 a, Int256 b) => DivRem(a, b).Quotient;
    public static Int256 operator %(Int256 a, Int256 b) => DivRem(a, b).Remainder;

    /// <summary>The quotient truncated toward zero, and the remainder with the dividend's sign.</summary>
    public static (Int256 Quotient, Int256 Remainder) DivRem(Int256 a, Int256 b)
    {
        if (b == Zero) throw new DivideByZeroException();
        Int256 x = a.Magnitude, y = b.Magnitude;
        Int256 quotient, remainder;
        if ((y.a | y.b | y.c) == 0 && y.d <= uint.MaxValue)
        {
            (quotient, uint rest) = DivideSmall(x, (uint)y.d);
            remainder = rest;
        }
        else
        {
            BigInteger q = BigInteger.DivRem(x.ToBigInteger(), y.ToBigInteger(), out BigInteger r);
            quotient = FromBigInteger(q);
            remainder = FromBigInteger(r);
        }
        // For -7 / 2 the magnitudes give 3 and 1, which become -3 and -1.
        return (a.IsNegative == b.IsNegative ? quotient : -quotient, a.IsNegative ? -remainder : remainder);
    }

    // Read as unsigned, so that the magnitude of the lowest value is right too.
    private Int256 Magnitude => IsNegative ? -this : this;

    // PERF: scales and powers of ten, nearly all divisors of the game, fit into 32 bits.
    private static (Int256, uint) DivideSmall(Int256 x, uint divisor)
    {
        // The rest passes from word to word, so the words must be divided from the most
        // significant down. It stays below the 32-bit divisor, so shifting it by 32 loses nothing.
        ulong rest = 0;
        ulong Next(ulong word)
        {
            ulong upper = rest << 32 | word >> 32;
            ulong lower = upper % divisor << 32 | (uint)word;
            rest = lower % divisor;
            return upper / divisor << 32 | lower / divisor;
        }
        ulong a = Next(x.a), b = Next(x.b), c = Next(x.c), d = Next(x.d);
        return (new(a, b, c, d), (uint)rest);
    }

    private BigInteger ToBigInteger() => ((BigInteger)High << 128) + Low;

    /// <summary>
    /// Expects a value from 0 to below 2^256, as magnitudes and their quotients are.
    /// </summary>
    private static Int256 FromBigInteger(BigInteger v) => new((UInt128)(v >> 128), (UInt128)(v & UInt128.MaxValue));
}
