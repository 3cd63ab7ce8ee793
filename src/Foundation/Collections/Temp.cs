using System.Numerics;

namespace Brix;

/// <summary>Up to 32 scratch arrays that are lent and taken back. They are not cleared in between.</summary>
public sealed class Temp<T>
{
    private readonly T[]?[] _buffers = new T[]?[32];
    private uint _mask;

    public Temp(int capacity) => _buffers[0] = new T[capacity];

    public T[] Lock()
    {
        int slot = BitOperations.TrailingZeroCount(~_mask);
        if (slot == _buffers.Length) throw new InvalidOperationException("버퍼가 이미 꽉 찼습니다.");
        _mask |= 1u << slot;
        return _buffers[slot] ??= new T[_buffers[0]!.Length];
    }

    public void Unlock(T[] array)
    {
        int slot = Array.IndexOf(_buffers, array);
        if (slot >= 0) _mask &= ~(1u << slot);
    }
}
