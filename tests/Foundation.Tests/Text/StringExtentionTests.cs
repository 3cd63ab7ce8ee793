/*
 * Pins the text helpers: short ids, cached key paths and enumeration names, countdowns, lenient
 * number reading, path rewriting and epoch seconds. The tests are independent, but the caches they
 * touch outlive a single call, which is what the checks for the same instance rely on.
 */
namespace Brix.Tests;

public class StringExtentionTests
{
    [Fact]
    public void Short_ids()
    {
        // The 128 bits of an id need 22 characters of 6 bits; the usual padding is left off.
        Assert.Equal(new string('A', 22), Guid.Empty.ToBase64());
        // These bytes encode to the two characters that plain Base64 writes as + and /, here
        // replaced by - and =.
        Guid marked = new([0xFB, 0xFF, 0xBF, 0xFF, .. new byte[12]]);
        Assert.Equal("-=-=", marked.ToBase64()[..4]);
        foreach (Guid guid in new[] { Guid.Empty, marked, new("00112233-4455-6677-8899-aabbccddeeff") })
            Assert.Equal(guid, guid.ToBase64().ToGuid());
    }

    [Fact]
    public void Keys_of_a_path_are_split_once()
    {
        string[] keys = "/tests/b".ToCachedKeys('/');
        Assert.Equal(["tests", "b"], keys);
        // The cache goes by the path alone, so another separator gets the first split back. The
        // array is shared between callers and must not be changed.
        Assert.Same(keys, "/tests/b".ToCachedKeys('.'));
        Assert.Equal(["tests", "", "b"], "tests//b".ToCachedKeys('/'));
        Assert.Empty("".ToCachedKeys('/'));
    }

    [Fact]
    public void Names_of_enumerations()
    {
        Assert.Equal("Monday", DayOfWeek.Monday.ToStaringCached());
        Assert.Equal("9", ((DayOfWeek)9).ToStaringCached());
        Assert.Same(typeof(DayOfWeek).ToNamesCache(), typeof(DayOfWeek).ToNamesCache());
    }

    /// <summary>
    /// The day format counts from a full day on, and then hides the rest: 90000 seconds are 25
    /// hours, or 1d. With an empty format the hours run on past 24.
    /// </summary>
    [Theory]
    [InlineData(45, "", "45")]
    [InlineData(61, "", "1:01")]
    [InlineData(3600, "", "1:00:00")]
    [InlineData(3661, "{0}d", "1:01:01")]
    [InlineData(90000, "", "25:00:00")]
    [InlineData(90000, "{0}d", "1d")]
    public void Countdowns(long seconds, string dayFormat, string text) =>
        Assert.Equal(text, seconds.ToTimeString(dayFormat));

    [Fact]
    public void Numbers_and_paths()
    {
        Assert.Equal([0, 1.5f, -2000], new[] { "1,5", " 1.5 ", "-2e3" }.Select(StringExtention.ToFloat));
        Assert.Equal(1000.5, "1,000.5".ToDouble());
        Assert.False("x".TryDouble(out _));

        // A leading dot belongs to the name, so .hidden gains an extension instead of losing its
        // text.
        Assert.Equal(["a/b.txt", ".hidden.txt", "b.txt"],
            new[] { "a/b.c", ".hidden", "b" }.Select(p => p.ReplaceExtention(".txt")));
        Assert.Equal("Items/Sword", "Assets/Resources/Items/Sword.png".AssetPath2ResourcePath());
        // The export folder is recognised in any letter case and cut off; other paths just have
        // their slashes turned.
        Assert.Equal("Data/a.csv", (StringExtention.exportPath.ToUpperInvariant() + "Data\\a.csv").WinPath2AssetPath());
        Assert.Equal("x/a.csv", "x\\a.csv".WinPath2AssetPath());
    }

    [Fact]
    public void Epoch_seconds()
    {
        // The 900 milliseconds are cut, not rounded up to 91.
        DateTime time = new(1970, 1, 1, 0, 1, 30, 900, DateTimeKind.Utc);
        Assert.Equal(90, time.ToEpochSeconds());
        Assert.Equal(time.AddMilliseconds(-900), 90L.ToDateTime());
        // Equality of DateTime ignores the kind, so it needs its own check.
        Assert.Equal(DateTimeKind.Utc, 90L.ToDateTime().Kind);
    }
}
