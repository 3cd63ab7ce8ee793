/*
 * Checks the names and paths that the sources use against the game's real data. KeyBook gathers
 * what tables and shapes hold, SourceKeys what the code asks for, and each test lists the requests
 * without a match. ReadPaths joins the two to follow reads through variables.
 */
namespace ContentBuild.Tests.Keys;

/// <summary>A key that nothing has would silently read as 0 or an empty text.</summary>
public sealed class KeyTests
{
    /// <summary>
    /// Static, so that the tests share one reading of the content.
    /// </summary>
    private static readonly KeyBook book = new(CheckTests.RealContent());

    /// <summary>
    /// Code outside these folders is not checked.
    /// </summary>
    private static readonly SourceKeys sources = new(Path.GetDirectoryName(CheckTests.RealContent())!,
        ["src/Rules", "src/Server", "src/Battle", "src/Framework", "src/Match3", "src/Game"]);

    [Fact]
    public void Sources_name_only_what_the_data_has()
    {
        // A key that is read must exist as a key, a word may also stand as a value, and any other
        // kind need only begin or end one of them.
        string[] unknown =
        [
            .. from key in sources.Keys
            from name in key.Names
            where !(key.Kind switch
            {
                KeyKind.Read => book.HasKey(name),
                KeyKind.Word => book.HasWord(name),
                _ => book.HasPart(name),
            })
            select $"{key.Place}: nothing is called \"{name}\". Is it missing in content/settings/shapes.json?",
        ];
        Assert.True(unknown.Length == 0, string.Join('\n', unknown));
    }

    [Fact]
    public void Paths_in_the_sources_lead_to_something()
    {
        string[] lost =
        [
            .. from path in sources.Paths
            where !book.Leads(path.Path)
            select $"{path.Place}: there is nothing at \"{path.Path}\".",
        ];
        Assert.True(lost.Length == 0, string.Join('\n', lost));
    }

    /// <summary>Those of the guide and of the player's own documents are paths of the data.</summary>
    [Fact]
    public void Red_dots_listen_to_what_something_lights()
    {
        string[][] lit = [.. sources.References.Select(path => path.Path.Split('/'))];
        string[] dark =
        [
            .. from dot in sources.Dots
            let keys = dot.Path.Split('/')
            where keys[0] is not ("User" or "Letterbox") && !lit.Any(path =>
                path[0] == keys[0] && path.Length >= keys.Length
                && path.Zip(keys).All(pair => pair.First == pair.Second || pair.First == "*" || pair.Second == "*"))
            select $"{dot.Place}: nothing lights \"{dot.Path}\".",
        ];
        Assert.True(dark.Length == 0, string.Join('\n', dark));
    }

    [Fact]
    public void Sources_read_only_where_something_can_stand()
    {
        // A read whose origin can't be followed passes in silence.
        var paths = new ReadPaths(book, sources);
        string[] lost =
        [
            .. from read in sources.Reads
            where paths.IsLost(read.Call)
            select $"{read.Place}: by content/settings/shapes.json nothing stands at {read.Call}.",
        ];
        Assert.True(lost.Length == 0, string.Join('\n', lost));
    }
}
