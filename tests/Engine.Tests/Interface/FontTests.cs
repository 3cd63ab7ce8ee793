namespace Engine.Tests.Interface;

public class FontTests : SceneTest
{
    [Theory]
    [InlineData("NanumSquareRoundB")]
    [InlineData("NanumSquareRoundEB")]
    public void EverySyllableHasAPicture(string name)
    {
        Font font = Font.Find(name);
        List<char> blank = [];
        for (char c = '가'; c <= '힣'; c++)
        {
            Glyph glyph = font.Glyph(c);
            if (glyph.Font.Cover(glyph, 12, out _, out _, out _, out _) is not { } cover || !cover.AsSpan().ContainsAnyExcept((byte)0)) blank.Add(c);
        }
        Assert.Empty(blank);
    }
}
