using System.Numerics;

namespace Brix;

/// <summary>Up to 32 scratch arrays that are lent and taken back. They are not cleared in between.</summary>
public sealed class Temp<T>
{
    private readonly T[]?[] buffers = new T[]?[32];
    private uint mask;

    public Temp(int capacity) => buffers[0] = new T[capacity];

    public T[] Lock()
    {
        int slot = BitOperations.TrailingZeroCount(~mask);
        if (slot == buffers.Length) throw new InvalidOperationException("버퍼가 이미 꽉 찼습니다.");
        mask |= 1u << slot;
        return buffers[slot] ??= new T[buffers[0]!.Length];
    }

    public void Unlock(T[] array)
    {
        int slot = Array.IndexOf(buffers, array);
        if (slot >= 0) mask &= ~(1u << slot);
    }
}
