using System.Numerics;
using System.Text;
using Brix.Kit;
using Engine;

namespace Framework.Tests.Kit;

public class LookTests : KitTest
{
    [Fact]
    public void EveryFrameHasItsPictureWithTheSameMeasures()
    {
        foreach ((string name, LookFrame frame) in Look.Frames)
        {
            Sprite sprite = Parts.Frame(name);
            Assert.Equal(new Vector2(frame.Size[0], frame.Size[1]), sprite.Size);
            Assert.Equal(frame.Slice is { } s ? new(s[0], s[1], s[2], s[3]) : default, sprite.Border);
        }
    }

    [Theory]
    [InlineData("{}", "look/tokens.json: "
        + "JSON deserialization for type 'Brix.Kit.LookTokens' was missing required properties including")]
    [InlineData("""{"color":{"gold":"gold"}}""",
        "look/tokens.json: \"gold\" is no colour: write #RRGGBB or #RRGGBBAA.")]
    [InlineData("""{"layout":{"dock":[1,2]}}""", "look/tokens.json: Four numbers are needed here.")]
    public void DamagedTokensSayWhatIsWrong(string json, string fault)
    {
        FormatException e = Assert.Throws<FormatException>(() => Look.Read(Encoding.UTF8.GetBytes(json)));
        Assert.StartsWith(fault, e.Message);
    }

    [Fact]
    public void AMissingTokenIsNamed()
    {
        KeyNotFoundException e = Assert.Throws<KeyNotFoundException>(() => Look.Layout("attic"));
        Assert.Equal("look/tokens.json has no \"attic\" under \"layout\".", e.Message);
    }
}
