/*
 * Pins down the binary forms of trees (Bson) and tables (Bsv), partly byte by byte and partly by
 * reading back what was written. Write gathers what a callback writes into an array, which is
 * compared as hexadecimal text or handed to a loader. Read and Fails go through Bson.Load and so
 * take trees; the table test calls Bsv.Load itself.
 */
using System.Numerics;

namespace Brix.Tests;

public class BinaryTests
{
    private static byte[] Write(Action<BinaryWriter> write)
    {
        using var stream = new MemoryStream();
        // The writer is disposed before ToArray so that nothing stays in its buffer; a
        // MemoryStream still gives its bytes once closed.
        using (var writer = new BinaryWriter(stream)) write(writer);
        return stream.ToArray();
    }

    private static object? Read(byte[] bytes) => Bson.Load(new BinaryReader(new MemoryStream(bytes)));

    private static DataFormatException Fails(string hex) =>
        Assert.Throws<DataFormatException>(() => Read(Convert.FromHexString(hex)));

    /// <summary>
    /// 4A opens a tree, 04 a dictionary with a four-byte count, low byte first. The count is 1
    /// because the "///b" entry is left out. Then come key length 01, 61 for "a", tag 06 and the
    /// int widened to eight bytes.
    /// </summary>
    [Fact]
    public void TheBytesOfATree() => Assert.Equal("4A0401000000016106" + "0100000000000000",
        Convert.ToHexString(Write(w => Bson.Save(w, new DictionaryObject { ["a"] = 1, ["///b"] = 2 }))));

    public static TheoryData<object?, object?> Kinds => new()
    {
        { null, null },
        { true, true },
        { 5, 5L },
        { 1.5f, 1.5 },
        { "검", "검" },
        { uint.MaxValue, uint.MaxValue },
        { DayOfWeek.Friday, "Friday" },
        { (Int128)(-5), (Int128)(-5) },
        { (Int256)(-5), (Int256)(-5) },
        { new IntInfinity(12, 3), new IntInfinity(12, 3) },
        { new RangeFloat(.5f, 2), new RangeFloat(.5f, 2) },
        { new Vector2(1, 2), new Vector2(1, 2) },
        { new Vector3(1, 2, 3), new Vector3(1, 2, 3) },
        { new Vector4(1, 2, 3, 4), new Vector4(1, 2, 3, 4) },
        { new Quaternion(1, 2, 3, 4), new Quaternion(1, 2, 3, 4) },
        { new Rect(1, 2, 3, 4), new Rect(1, 2, 3, 4) },
        { new Color(1, 2, 3, 4), new Color(1, 2, 3, 4) },
        { new Vector2Int(1, -2), new Vector2Int(1, -2) },
        { new Vector3Int(1, 2, -3), new Vector3Int(1, 2, -3) },
    };

    /// <summary>
    /// "after" is not compared, but it must still decode, so a value that reads too many or too few
    /// bytes is likely to show.
    /// </summary>
    [Theory]
    [MemberData(nameof(Kinds))]
    public void EveryKindComesBack(object? value, object? read) =>
        Assert.Equal(read, ((ListObject)Read(Write(w => Bson.Save(w, new ListObject { value, "after" })))!)[0]);

    [Fact]
    public void TheDisplayNumberAndTheWideOneHaveTheirOwnBytes()
    {
        Assert.Equal("123456A", Read(Convert.FromHexString("4A0D87D61200"))!.ToString());
        // Serialize writes no leading 4A. The 1 stands in the last eight of the 32 bytes, low byte
        // first, behind 24 zero bytes.
        Assert.Equal("0B" + new string('0', 48) + "0100000000000000",
            Convert.ToHexString(Write(w => Bson.Serialize(w, (Int256)1))));
    }

    [Fact]
    public void SaysWhereItFailed()
    {
        Assert.Equal("Binary tree, byte 2: no kind has the tag 48.", Fails("4A30").Message);
        Assert.Equal("Binary tree, byte 6: the data ends too early.", Fails("4A03FFFFFF7F").Message);
        // Each level takes five bytes, so 128 levels end at 1 + 128 * 5 = 641, and the tag of the
        // next one is byte 642.
        Assert.StartsWith("Binary tree, byte 642: nested deeper than 128 levels.",
            Fails("4A" + string.Concat(Enumerable.Repeat("0301000000", 200))).Message);
        // A count of FFFFFFFF is -1 and gives an empty list, unlike 7FFFFFFF above, which runs out
        // of data.
        Assert.Equal("[]", Json.Serialize(Read(Convert.FromHexString("4A03FFFFFFFF"))));
    }

    [Fact]
    public void ATableHasItsColumnsOnceAndNullForWhatIsMissing()
    {
        var table = new DictionaryObject
        {
            [Bsv.Columns] = new ListObject { "id", "hp", "///note", "name" },
            ["a1"] = new DictionaryObject { ["id"] = "a1", ["hp"] = 100, ["name"] = "검" },
            ["///b"] = new DictionaryObject { ["id"] = "///b" },
            ["c"] = new DictionaryObject { ["id"] = "c" },
        };
        byte[] bytes = Write(w => Assert.True(Bsv.Save(w, table)));
        // 43 opens a table: three column names, two rows, then each row's key and tagged cells.
        // "///note" and "///b" are gone from names and counts alike. The first literal ends in the
        // middle of the byte 04, the length of "name".
        Assert.StartsWith(
            "43030000000269640268700" + "46E616D65" + "02000000" + "026131" + "02026131"
                + "066400000000000000" + "0203EAB280", Convert.ToHexString(bytes));
        Assert.Equal("""{"a1":{"id":"a1","hp":100,"name":"검"},"c":{"id":"c","hp":null,"name":null}}""",
            Json.Serialize(Bsv.Load(new BinaryReader(new MemoryStream(bytes)))));
        Assert.Empty(Write(w => Assert.False(Bsv.Save(w, []))));
    }
}
