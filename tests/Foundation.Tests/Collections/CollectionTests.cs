/*
 * Pins the byte format of BitToggle and the behaviour of the small helpers for lists,
 * dictionaries, linked lists and lent scratch arrays. The packing tests write a toggle, compare
 * the exact bytes, and read them back both from a stream and from Base64; the others call a helper
 * and check what it returns and what it leaves behind.
 */
namespace Brix.Tests;

public class CollectionTests
{
    private static BitToggle Toggle(int width, params byte[] values)
    {
        BitToggle toggle = new(width);
        toggle.AddRange(values);
        return toggle;
    }

    /// <summary>
    /// Each row holds the bit width, the values, the packed bytes and what is read back. The bytes
    /// are the width, the count in four bytes with the lowest first, then the values from the
    /// lowest bit up: 1, 2, 3 at width 2 give 1 + 2 * 4 + 3 * 16 = 0x39. Bits beyond the width are
    /// dropped, so 5 at width 2 comes back as 1, and at width 0 everything comes back as 0.
    /// </summary>
    public static TheoryData<int, byte[], byte[], byte[]> Packed => new()
    {
        { 2, [1, 2, 3], [2, 3, 0, 0, 0, 0x39], [1, 2, 3] },
        { 1, [1, 0, 0, 0, 0, 0, 0, 0, 1], [1, 9, 0, 0, 0, 1, 1], [1, 0, 0, 0, 0, 0, 0, 0, 1] },
        { 2, [5], [2, 1, 0, 0, 0, 1], [1] },
        { 12, [255, 1], [12, 2, 0, 0, 0, 0xFF, 0x10, 0], [255, 1] },
        { 0, [7, 7], [0, 2, 0, 0, 0], [0, 0] },
        { 3, [], [3, 0, 0, 0, 0], [] },
    };

    [Theory, MemberData(nameof(Packed))]
    public void Toggles_pack_their_bits(int width, byte[] values, byte[] bytes, byte[] readBack)
    {
        BitToggle toggle = Toggle(width, values);
        MemoryStream stream = new();
        toggle.Write(new BinaryWriter(stream));
        // A foreign byte behind the data shows that reading stops exactly at the toggle's own end.
        stream.WriteByte(0xEE);
        Assert.Equal([.. bytes, 0xEE], stream.ToArray());
        Assert.Equal(Convert.ToBase64String(bytes), toggle.ToBase64());

        stream.Position = 0;
        BitToggle read = new(new BinaryReader(stream));
        Assert.Equal(bytes.Length, stream.Position);
        Assert.Equal(width, read.IntBit);
        Assert.Equal(readBack, read);
        Assert.Equal(readBack, new BitToggle(toggle.ToBase64()));
    }

    /// <summary>
    /// In turn: nine bits with only one byte behind them, a count of -1, a width and count whose
    /// product overflows an int, and two large counts at width 0. Those last need no data, so
    /// comparing with the bytes left cannot refuse them; even 65536 is too many.
    /// </summary>
    [Theory]
    [InlineData(new byte[] { 1, 9, 0, 0, 0, 1 })]
    [InlineData(new byte[] { 1, 0xFF, 0xFF, 0xFF, 0xFF })]
    [InlineData(new byte[] { 255, 0xFF, 0xFF, 0xFF, 0x7F, 0, 0 })]
    [InlineData(new byte[] { 0, 0xFF, 0xFF, 0xFF, 0x7F })]
    [InlineData(new byte[] { 0, 0, 0, 1, 0 })]
    public void False_counts_are_refused(byte[] bytes)
    {
        Assert.Throws<InvalidDataException>(() => new BitToggle(new BinaryReader(new MemoryStream(bytes))));
        Assert.Throws<InvalidDataException>(() => new BitToggle(Convert.ToBase64String(bytes)));
    }

    [Fact]
    public void Setting_a_far_value_fills_up_with_zeros()
    {
        BitToggle toggle = new(8);
        toggle.SetByte(4, 7);
        Assert.Equal([0, 0, 0, 0, 7], toggle);
    }

    [Fact]
    public void Lists_and_arrays()
    {
        int[]? array = new int[10];
        array[9] = 5;
        // An array that is large enough is kept, with the places behind the copied values
        // untouched; one that is too small is replaced by one of exactly the list's size.
        Assert.Equal(3, new List<int> { 1, 2, 3 }.ToRecycleArray(ref array));
        Assert.Equal((10, 5), (array.Length, array[9]));
        array = [0];
        new List<int> { 1, 2, 3 }.ToRecycleArray(ref array);
        Assert.Equal([1, 2, 3], array);

        List<string> list = ["a", "b", "c"];
        // Takes the value, not an index. The last element moves into the gap, so a, b, c becomes
        // c, b.
        Assert.True(list.RemoveUnorderedAt("a"));
        Assert.False(list.RemoveUnorderedAt("x"));
        Assert.Equal(["c", "b"], list);
        Assert.Equal("b", list.Pop(1));
    }

    [Fact]
    public void Dictionaries()
    {
        Dictionary<string, int> a = new() { ["x"] = 1 }, b = new() { ["x"] = 2, ["y"] = 3 };
        // Add refuses the key x that both have, while Put overwrites it.
        Assert.Throws<ArgumentException>(() => Generic.Add(a, b));
        a.Put(b);
        Assert.Equal(2, a["x"]);
        Assert.Equal((0, 9), (a.AsValue("z"), a.AsValue("z", 9)));
        Assert.Equal("y", a.Find(e => e.Value == 3).Key);
        // Without a match Find gives a default pair, whose key is null.
        Assert.Null(a.Find(e => e.Value == 4).Key);
    }

    [Fact]
    public void The_value_at_hand_may_be_removed()
    {
        LinkedList<int> list = new([1, 2, 3]);
        List<int> seen = [];
        // Removing the current node would make the list's own enumerator throw at the next step.
        foreach (int value in list.GetSafeEnumerator())
        {
            seen.Add(value);
            list.Remove(value);
        }
        Assert.Equal([1, 2, 3], seen);
        Assert.Empty(list);
    }

    [Fact]
    public void Scratch_arrays_are_lent_32_at_a_time()
    {
        Temp<int> temp = new(4);
        int[][] arrays = [.. Enumerable.Range(0, 32).Select(_ => temp.Lock())];
        Assert.Equal("버퍼가 이미 꽉 찼습니다.", Assert.Throws<InvalidOperationException>(temp.Lock).Message);
        // Handing back an array that was never lent frees nothing; the next Lock gives the one
        // truly returned.
        temp.Unlock(new int[4]);
        temp.Unlock(arrays[5]);
        Assert.Same(arrays[5], temp.Lock());
        Assert.All(arrays, a => Assert.Equal(4, a.Length));
    }
}
