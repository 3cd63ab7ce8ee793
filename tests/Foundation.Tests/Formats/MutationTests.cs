/*
 * Runs the JSON, CSV, tree, table and data file readers through Mutation. The text samples are
 * also the source of the binary ones: Tree and Table parse them and write the result with Bson and
 * Bsv, so a kind added to the JSON samples reaches the binary tests as well. Each sample must be
 * readable undamaged, because Mutation reads it that way first.
 */
namespace Brix.Tests;

/// <summary>Every reader of a format against damaged data.</summary>
public class MutationTests
{
    private static readonly string[] json =
    [
        """{"a":[1,-2.5e3,true,null,"가\n\u0041"],"///c":{},"b":{"c":"$Vector2:1,2","d":"$0x:0000000F","e":"$IX:12+3"}}""",
        """{"f":"$@:[0,[1,100],[10,1000,0.0,30.0]]","h":["$&:User/LV >= 10"]}""",
        """["$BitToggle:AgMAAAA5","$1X:AQAAAAAAAAAAAAAAAAAAAA==","$Quaternion:0,90,0","$Color:1,1,1,1",[[[[{}]]]]]""",
    ];

    private static readonly string[] csv =
    [
        "id,hp,이름,\"x\"\na1,100,\"Bob, Jr.\",\"$[1,[2,{\"\"a\"\":null}]]\"\n///c,1\n007,1.0,TRUE,\"$0x:0F\"\n",
        "id,a\r\nx,one\\ntwo\r\ny,\"a\"\"b\"\r\n",
    ];

    /// <summary>
    /// The characters that carry meaning in the formats, with some letters and digits, half a
    /// surrogate pair and a zero character.
    /// </summary>
    private static readonly string joints = "{}[],:\"\\$/\n0123456789.eEu@#&-+ ntf가\uD800\0";

    [Theory]
    [InlineData(TextOrigin.Tables)]
    [InlineData(TextOrigin.Outside)]
    [InlineData(TextOrigin.Chat)]
    public void Json_(TextOrigin origin) => Mutation.Damage(json, joints, text =>
    {
        object? read = Json.ToJsonObject(text, origin);
        // Chat leaves typed strings as words, so what is read can be written and read again to the
        // same text. For the other origins, reading without an unexpected exception is enough.
        if (origin != TextOrigin.Chat) return;
        string written = Json.Serialize(read);
        Assert.Equal(written, Json.Serialize(Json.ToJsonObject(written, origin)));
    });

    [Fact]
    public void Csv_() => Mutation.Damage(csv, joints, text => Csv.ToCsvObject(text));

    [Fact]
    public void BinaryTree() =>
        Mutation.Damage([Tree()], bytes => Bson.Load(new BinaryReader(new MemoryStream(bytes))));

    [Fact]
    public void BinaryTable() =>
        Mutation.Damage([Table()], bytes => Bsv.Load(new BinaryReader(new MemoryStream(bytes))));

    [Fact]
    public void DataFile()
    {
        byte[] keys = "key"u8.ToArray();
        // Scrambled again after the damage, or the hash would catch nearly all of it.
        Mutation.Damage([Tree(), Table()], bytes => Parser.Read(StringExtention.Encrypt(bytes, -1, keys), keys, out _));
        // Here the scrambled bytes are damaged, so that the check for damaged files is exercised
        // too.
        Mutation.Damage([StringExtention.Encrypt(Tree(), -1, keys)], bytes => Parser.Read(bytes, keys, out _));
    }

    private static byte[] Tree() => Written(w => Bson.Save(w, new ListObject
    {
        Json.ToJsonObject(json[0]),
        Json.ToJsonObject(json[1], TextOrigin.Tables),
        Json.ToJsonObject(json[2]),
        new RangeFloat(1, 2),
        (Int256)5,
        new Vector3Int(1, 2, 3),
    }));

    private static byte[] Table()
    {
        var columns = new List<string>();
        DictionaryObject table = Csv.ToCsvObject(csv[0], columns)!;
        // The reader returns the column names apart from the rows, while Bsv.Save looks for them
        // under Bsv.Columns.
        table[Bsv.Columns] = new ListObject(columns);
        return Written(w => Bsv.Save(w, table));
    }

    private static byte[] Written(Action<BinaryWriter> write)
    {
        using var stream = new MemoryStream();
        using (var writer = new BinaryWriter(stream)) write(writer);
        return stream.ToArray();
    }
}
