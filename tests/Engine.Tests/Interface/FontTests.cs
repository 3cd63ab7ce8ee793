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
            if (glyph.Font.Cover(glyph, 12)?.Pixels is not { } cover || !cover.AsSpan().ContainsAnyExcept((byte)0))
                blank.Add(c);
        }
        Assert.Empty(blank);
    }

    [Theory]
    [InlineData(3, 500000, "NanumSquareRoundB is no TrueType font.")]
    [InlineData(40000, 500000, "NanumSquareRoundB ends before its table \"glyf\" does.")]
    [InlineData(int.MaxValue, 500000, "NanumSquareRoundB is damaged in its table \"glyf\".")]
    public void ADamagedFontIsRefusedBeforeItsLettersAreDrawn(int length, int changed, string expected)
    {
        byte[] file = Content.Catalogue.ReadBytes("look/fonts/NanumSquareRoundB");
        file[changed] ^= 1;
        Assert.Equal(expected,
            Assert.Throws<InvalidDataException>(() =>
                new Font("NanumSquareRoundB", file[..Math.Min(length, file.Length)])).Message);
    }
}
