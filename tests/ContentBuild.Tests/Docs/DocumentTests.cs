/*
 * Holds the repository's documents against its sources, going by text and syntax alone. One test
 * looks up the paths that the pages name; the other two read docs/vocabulary.txt, where a line
 * gives a type, perhaps a mark, and then names that must stay. Files supplies the paths to all
 * three, with forward slashes and without build output. Each test gathers every mismatch before it
 * fails, so one run shows the whole list.
 */
using System.Text.RegularExpressions;

namespace ContentBuild.Tests.Docs;

/// <summary>What the documents say of the sources must still be there.</summary>
public sealed partial class DocumentTests
{
    /// <summary>Behind a type that only the vocabulary keeps alive.</summary>
    private const string Unused = " (unused)";

    private static readonly string root = Path.GetDirectoryName(CheckTests.RealContent())!;

    private static IEnumerable<string> Vocabulary => File.ReadLines(Path.Combine(root, "docs/vocabulary.txt"));

    [Fact]
    public void Every_file_named_in_the_documents_exists()
    {
        string[] files = [.. new[] { "src", "tests", "tools", "content" }.SelectMany(folder => Files(folder, "*"))];
        string[] pages = [Path.Combine(root, "README.md"), .. Directory.GetFiles(Path.Combine(root, "docs"), "*.md")];
        // A page may shorten a path from the left: `Keys/KeyBook.cs` is found by the end of the
        // full path. The slash put before it makes the first folder match whole, so
        // "MyKeys/KeyBook.cs" wouldn't do.
        string[] lost =
        [
            .. from page in pages
            from line in File.ReadLines(page).Index()
            from name in PathName().Matches(line.Item).Select(match => match.Groups[1].Value)
            where !files.Any(file => file.EndsWith('/' + name, StringComparison.Ordinal))
            select $"{Path.GetRelativePath(root, page)}({line.Index + 1}): there is no file \"{name}\".",
        ];
        Assert.True(lost.Length == 0, string.Join('\n', lost));
    }

    [Fact]
    public void Every_fixed_name_is_still_declared()
    {
        // Types by their bare name, with every word of the files that declare them. A partial
        // type, or two of the same name, pools the words of all its files.
        var declared = new Dictionary<string, HashSet<string>>();
        foreach (string file in Files("src", "*.cs"))
        {
            string text = File.ReadAllText(file);
            string[] words = [.. Word().Matches(text).Select(match => match.Value)];
            foreach (string type in Declaration().Matches(text).Select(match => match.Groups[1].Value))
            {
                if (!declared.TryGetValue(type, out HashSet<string>? known)) declared[type] = known = [];
                known.UnionWith(words);
            }
        }
        // A line "Outer.Inner: Foo Bar" asks for a type Inner and for the words Inner, Foo and Bar
        // in the files that declare it. The mark is cut out first, or it would be sought as a
        // name.
        string[] lost =
        [
            .. from line in Vocabulary
            let names = line.Replace(Unused, "").Split([": ", " "], StringSplitOptions.None)
            let type = names[0].Split('.')[^1]
            from name in names.Skip(1).Prepend(type)
            where !declared.TryGetValue(type, out HashSet<string>? known) || !known.Contains(name)
            select $"{names[0]}: {name}",
        ];
        Assert.True(lost.Length == 0,
            "These names are fixed, see docs/map.md, and are no longer declared:\n" + string.Join('\n', lost));
    }

    [Fact]
    public void What_lives_for_the_vocabulary_alone_is_marked_there()
    {
        var used = new UsedTypes(Files("src", "*.cs"));
        // A line is wrong when both answers agree: used yet marked, or unused yet unmarked. Names
        // with a dot are skipped, because UsedTypes counts a nested type as part of the outer one.
        string[] wrong =
        [
            .. from line in Vocabulary
            let type = line.Split(':', ' ')[0]
            where !type.Contains('.') && used.Contains(type) == line.StartsWith(type + Unused, StringComparison.Ordinal)
            select used.Contains(type)
                ? $"{type} is used: take its mark away."
                : $"{type} is used by neither game nor server: write \"{type}{Unused}\", or remove what isn't fixed.",
        ];
        Assert.True(wrong.Length == 0, "docs/vocabulary.txt:\n" + string.Join('\n', wrong));
    }

    private static IEnumerable<string> Files(string folder, string pattern) =>
        Directory.EnumerateFiles(Path.Combine(root, folder), pattern, SearchOption.AllDirectories)
            .Select(file => file.Replace('\\', '/'))
            .Where(file => !file.Contains("/obj/", StringComparison.Ordinal)
                && !file.Contains("/bin/", StringComparison.Ordinal));

    /// <summary>A path to a source, without a place to fill in.</summary>
    [GeneratedRegex(@"`(?:\./)?([\w.-]+(?:/[\w.-]+)*/[\w-][\w.-]*\.(?:cs|csv|js|json|md|txt))`")]
    private static partial Regex PathName();

    /// <summary>
    /// "record struct" has to come before "record": otherwise "record struct Point" would yield a
    /// type called "struct".
    /// </summary>
    [GeneratedRegex(@"\b(?:class|record struct|struct|record|interface|enum|delegate [\w<>?\[\], ]+?) (\w+)")]
    private static partial Regex Declaration();

    [GeneratedRegex(@"\w+")]
    private static partial Regex Word();
}
