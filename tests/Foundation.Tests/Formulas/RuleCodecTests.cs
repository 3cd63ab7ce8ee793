/*
 * Sends curves ("$@:"), operations ("$#:") and conditions ("$&:") through JSON and the binary
 * format and checks that they come back unchanged. Whether such a text becomes a rule depends on
 * the TextOrigin given to the JSON reader. The helper Binary saves and loads a value and hands out
 * the bytes for comparison.
 */
namespace Brix.Tests;

public class RuleCodecTests : DataRootTest
{
    [Theory]
    [InlineData("$@:[0,[1,100],[10,1000]]")]
    [InlineData("$@:[4,[1,0.5,0.0,30.0],[10,1000.0]]")]
    [InlineData("$#:코덱 = \"User/Gold\" * 2")]
    [InlineData("$&:User/LV >= 10")]
    [InlineData("$&:User/LV > Table/최고")]
    [InlineData("$&:User/이름 == 'a\"b\\'")]
    [InlineData("$&:User/이름 ! Exist")]
    public void Rules_survive_json_and_binary(string text)
    {
        string json = Json.Serialize(new ListObject([text]));
        var read = (ListObject)Json.ToJsonObject(json, TextOrigin.Tables)!;
        Assert.IsNotType<string>(read[0]);
        Assert.Equal(json, Json.Serialize(read));
        Assert.Equal(json, Json.Serialize(Binary(read, out _)));

        // Read as coming from Outside, the same text stays a plain string.
        Assert.Equal(text, ((ListObject)Json.ToJsonObject(json, TextOrigin.Outside)!)[0]);
    }

    [Fact]
    public void Binary_rules_have_their_own_tags()
    {
        var curve = new DataCurve(Trees.List(0, Trees.List(1, 100), Trees.List(10, 1000)));
        // Level 5 lies 4/9 of the way from 100 to 1000, which gives 500; a result that is no long
        // would end as 0.
        Assert.Equal(550L,
            ((DataCurve)Binary(curve, out byte[] bytes)!).Value(5) switch { long value => value + 50, _ => 0 });
        Assert.Equal("4A4103000000", Convert.ToHexString(bytes[..6]));

        Binary(new DataOperation("a", "1"), out bytes);
        // After the two tag bytes each string follows with its length in front.
        Assert.Equal("4A4201610131", Convert.ToHexString(bytes));

        Binary(new DataCondition("a", DataCondition.IF.NotExists, "", null), out bytes);
        Assert.Equal("4A430161030000000000", Convert.ToHexString(bytes));
    }

    [Theory]
    [InlineData("$#:a = b**c", "JSON, line 1, column 1: 문법오류:Brix.DataExpression+Text")]
    [InlineData("$@:5", "JSON, line 1, column 1: \"5\" is no curve: write [kind, [level, value], ...].")]
    public void A_broken_rule_fails_the_table_that_holds_it(string text, string message) =>
        Assert.Equal(message,
            Assert.Throws<DataFormatException>(() => Json.ToJsonObject($"\"{text}\"", TextOrigin.Tables)).Message);

    private static object? Binary(object? value, out byte[] bytes)
    {
        using var stream = new MemoryStream();
        // Disposing the writer flushes it before the bytes are taken; ToArray still works on the
        // closed stream.
        using (var writer = new BinaryWriter(stream)) Bson.Save(writer, value);
        bytes = stream.ToArray();
        return Bson.Load(new BinaryReader(new MemoryStream(bytes)));
    }
}
