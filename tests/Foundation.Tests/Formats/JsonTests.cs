namespace Brix.Tests;

public class JsonTests
{
    /// <summary>
    /// Commas are optional and a repeated key keeps its first place with its last value. A missing
    /// colon ends the dictionary as null and reading goes on behind it: in [1,{"a" 2},3] the 2
    /// becomes an element and the stray brace another null. Literals are case-sensitive, and text
    /// behind the first complete value is ignored.
    /// </summary>
    [Theory]
    [InlineData("""{"a":1,"///why":"a comment","b":2.5}""", """{"a":1,"b":2.5}""")]
    [InlineData("[1 2,,3,]", "[1,2,3]")]
    [InlineData("""{"a":1,"b":2,"a":3}""", """{"a":3,"b":2}""")]
    [InlineData("""{"a" 2}""", "null")]
    [InlineData("""[1,{"a" 2},3]""", "[1,null,2,null,3]")]
    [InlineData("[12,-0,12.0,1e3,1x]", "[12,0,12.0,1000.0,0]")]
    [InlineData("[1:2]", "[1,null,2]")]
    [InlineData("True", "null")]
    [InlineData("""{"a":True,"b":1}""", """{"a":null,"b":1}""")]
    [InlineData("""[[nil],1]""", "[null]")]
    [InlineData("""["\u0041\q","\t\/\"é가"]""", """["A","\t/\"é가"]""")]
    [InlineData("  \n ", "null")]
    [InlineData("true false", "true")]
    public void ReadsLeniently(string text, string sameAs) =>
        Assert.Equal(sameAs, Json.Serialize(Json.ToJsonObject(text)));

    /// <summary>
    /// An early end is reported where the text stops, a bad escape at its backslash and a bad typed
    /// string at its opening quote. The last case needs TextOrigin.Tables, as text from outside
    /// would keep "$0x:zz" as words.
    /// </summary>
    [Theory]
    [InlineData("{\n  \"a\": [1,", "JSON, line 2, column 11: the text ends inside a list or dictionary.")]
    [InlineData("[\"end\\", "JSON, line 1, column 7: the text ends inside a list or dictionary.")]
    [InlineData("[\"\\u00", "JSON, line 1, column 3: the text ends inside a \\u escape.")]
    [InlineData("\n[\"\\u00zz\"]", "JSON, line 2, column 3: a \\u escape needs four hexadecimal digits.")]
    [InlineData("[1,\n \"$0x:zz\"]", "JSON, line 2, column 2: \"$0x:zz\" is no 0x.")]
    public void SaysWhereItFailed(string text, string message) =>
        Assert.Equal(message,
            Assert.Throws<DataFormatException>(() => Json.ToJsonObject(text, TextOrigin.Tables)).Message);

    [Fact]
    public void NestsNoDeeperThanTheLimitEitherWay()
    {
        string deepest = new string('[', FormatLimits.Depth) + new string(']', FormatLimits.Depth);
        object? read = Json.ToJsonObject(deepest);
        Assert.Equal(deepest, Json.Serialize(read));
        Assert.Throws<DataFormatException>(() => Json.ToJsonObject($"[{deepest}]"));
        // Wrapping the deepest readable tree in one more list passes the limit, and the writer
        // answers with another exception type than the reader.
        Assert.Throws<InvalidOperationException>(() => Json.Serialize(new ListObject { read }));
    }

    /// <summary>
    /// Floating-point numbers keep a fraction or exponent, so that 3f doesn't come back as a whole
    /// number. Keys starting with /// are written here, although the reader drops them.
    /// </summary>
    public static TheoryData<object?, string> Written => new()
    {
        { 3f, "3.0" },
        { 0.1f, "0.1" },
        { 1e20, "1E+20" },
        { double.NegativeInfinity, "-1e999" },
        { float.NaN, "null" },
        { 3, "3" },
        { ulong.MaxValue, "18446744073709551615" },
        { 'x', "\"x\"" },
        { "a\t\"é\"\\\u0001", "\"a\\t\\\"é\\\"\\\\\u0001\"" },
        { DayOfWeek.Friday, "\"Friday\"" },
        { new DictionaryObject { ["x"] = null, ["///y"] = true }, """{"x":null,"///y":true}""" },
        { new Dictionary<string, object?> { ["x"] = new[] { 1, 2 } }, """{"x":[1,2]}""" },
    };

    [Theory]
    [MemberData(nameof(Written))]
    public void Writes(object? value, string text) => Assert.Equal(text, Json.Serialize(value));

    [Fact]
    public void InfinityComesBack() =>
        Assert.Equal(double.NegativeInfinity, Json.ToJsonObject(Json.Serialize(double.NegativeInfinity)));
}
