/*
 * Checks strings of the form $Kind:value, which stand for vectors, colours, wide numbers and the
 * like inside JSON. What becomes of one depends on its origin: Tables converts it and throws when
 * the value is malformed, Outside converts it but leaves malformed ones as words, and Chat leaves
 * it as text. Writing goes through Json.Serialize, whose form can differ from the text that was
 * read.
 */
using System.Numerics;

namespace Brix.Tests;

public class TypedStringTests
{
    /// <summary>
    /// Holds the text, its value and the form written back. Missing parts become 0, extra ones are
    /// dropped, and a part that doesn't parse counts as 0, as does 4.5 where a whole number is
    /// needed. Floats are written with seven significant digits, and $0x is padded to eight.
    /// </summary>
    public static TheoryData<string, object, string> Kinds => new()
    {
        { "$Vector2:1.5,2", new Vector2(1.5f, 2), "$Vector2:1.5,2" },
        { "$Vector3:1", new Vector3(1, 0, 0), "$Vector3:1,0,0" },
        { "$Vector3: 1 ,2,3,4", new Vector3(1, 2, 3), "$Vector3:1,2,3" },
        { "$Vector4:a,0.1234567891", new Vector4(0, .1234567891f, 0, 0), "$Vector4:0,0.1234568,0,0" },
        { "$Vector2Int:-3,4.5", new Vector2Int(-3, 0), "$Vector2Int:-3,0" },
        { "$Vector3Int:1,2,3", new Vector3Int(1, 2, 3), "$Vector3Int:1,2,3" },
        { "$Rect:1,2,3,4", new Rect(1, 2, 3, 4), "$Rect:1,2,3,4" },
        { "$Color:1,0.5,0", new Color(1, .5f, 0, 0), "$Color:1,0.5,0,0" },
        { "$RangeFloat:5,2", new RangeFloat(5, 2), "$RangeFloat:5,2" },
        { "$0x:FF", 255u, "$0x:000000FF" },
        { "$1X:AQAAAAAAAAAAAAAAAAAAAA==", (Int128)1, "$1X:AQAAAAAAAAAAAAAAAAAAAA==" },
        {
            "$2X:AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAQAAAAAAAAA=", (Int256)1,
            "$2X:AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAQAAAAAAAAA="
        },
        { "$IX:12+3", new IntInfinity(12, 3), "$IX:12+3" },
    };

    [Theory]
    [MemberData(nameof(Kinds))]
    public void CarryTheirValueBothWays(string text, object value, string written)
    {
        Assert.Equal(value, JsonExtention.ToJsonExtention(text, TextOrigin.Tables));
        Assert.Equal(value, JsonExtention.ToJsonExtention(text, TextOrigin.Outside));
        Assert.Equal(text, JsonExtention.ToJsonExtention(text, TextOrigin.Chat));
        Assert.Equal($"\"{written}\"", Json.Serialize(value));
    }

    /// <summary>
    /// Without a known kind between $ and the colon the text is no typed string, so even Tables
    /// keeps it instead of throwing.
    /// </summary>
    [Theory]
    [InlineData("$Vector2")]
    [InlineData("$:1")]
    [InlineData("$Foo:1")]
    [InlineData("$")]
    [InlineData("Vector2:1,2")]
    public void OtherTextsStay(string text) =>
        Assert.Equal(text, JsonExtention.ToJsonExtention(text, TextOrigin.Tables));

    /// <summary>
    /// The kinds are known here but the values are not valid: 123456789, for example, has nine
    /// hexadecimal digits where 32 bits hold eight.
    /// </summary>
    [Theory]
    [InlineData("$0x:zz")]
    [InlineData("$0x:123456789")]
    [InlineData("$1X:AQ==")]
    [InlineData("$2X:?")]
    [InlineData("$BitToggle:AP///38=")]
    [InlineData("$IX:1+x")]
    public void WordsFromOutsideThatOnlyLookLikeAValueStayWords(string text)
    {
        Assert.Equal(text, JsonExtention.ToJsonExtention(text, TextOrigin.Outside));
        Assert.ThrowsAny<Exception>(() => JsonExtention.ToJsonExtention(text, TextOrigin.Tables));
    }

    /// <summary>
    /// A quaternion holds no angles, so they are worked out again on writing and must come out as
    /// the same whole degrees.
    /// </summary>
    [Theory]
    [InlineData("0,90,0")]
    [InlineData("10,20,30")]
    [InlineData("90,40,0")]
    [InlineData("330,0,270")]
    public void RotationsKeepTheirAngles(string angles)
    {
        string text = $"\"$Quaternion:{angles}\"";
        Assert.Equal(text, Json.Serialize(Json.ToJsonObject(text)));
    }

    [Fact]
    public void NegativeAnglesComeBackPositive()
    {
        var rotation = (Quaternion)Json.ToJsonObject("\"$Quaternion:0,-90,0\"")!;
        // Turning the z axis by -90 degrees about y gives -x. This checks the rotation itself,
        // which the written angles alone would not prove.
        Assert.True(Vector3.Distance(new(-1, 0, 0), Vector3.Transform(Vector3.UnitZ, rotation)) < 1e-6);
        // -90 and 270 are the same rotation, and the written angle is the one from 0 up to 360.
        Assert.Equal("\"$Quaternion:0,270,0\"", Json.Serialize(rotation));
    }
}
