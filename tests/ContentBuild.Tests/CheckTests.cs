/*
 * Runs the table step of the content build on small folders of content and compares the faults it
 * reports with the expected ones. The constructor writes a base without faults into "in" under a
 * temporary folder, a test adds or overwrites files there with Write, and Build reads them and
 * returns the report. The tests look at the whole list of faults, so a base that raised one of its
 * own would break them. The last test leaves the base aside: it builds the game's own content and
 * reads the result back through the game's parser.
 */
using ContentBuild.Tables;

namespace ContentBuild.Tests;

public sealed class CheckTests : IDisposable
{
    /// <summary>
    /// A key ending in "?" may be left out: the cases below omit "보상" or "조건" freely, while a row
    /// without "힘" is a fault. "*" stands for any key, "|" parts alternatives, and a word such as
    /// "rows" leads to its entry under "names".
    /// </summary>
    private const string Shapes = """
        {
          "names": {"goods": "key:Items", "reward": ["goods", "long", "..."], "item": ["long", "long", "word?"], "scene": ["goods|is:나", "long"], "scenes": ["scene"], "rows": {"*": {"이름": "text", "힘": "double", "보상?": "reward", "조건?": "condition", "식?": "formula", "짐?": "item"}}},
          "tables": {"Items": {"*": {"이름": "text", "값": "number"}}, "Rows": "rows", "Ids": {"*": {"id": "word", "item": "key:Items", "n": "long"}}, "Start/User": {"*": "long"}, "Assets/*": [{"iso": "word"}], "Scenes": {"*": "scene|scenes"}}
        }
        """;

    /// <summary>
    /// xUnit makes a new instance for each case, so no case sees the files of another.
    /// </summary>
    private readonly DirectoryInfo root = Directory.CreateTempSubdirectory("content");

    public CheckTests()
    {
        // Copied from the real content, so even the tests on made-up tables need the repository's
        // folder above the test binaries.
        Write("settings/ciphers.json", File.ReadAllText(Path.Combine(RealContent(), "settings/ciphers.json")));
        Write("settings/shapes.json", Shapes);
        // With "en" beside "ko", a Korean text such as "활" needs a translation. The names "A" and
        // "Bow" raise no such fault, which keeps the other cases down to one.
        Write("assets/Languages.json", """[{"iso": "ko"}, {"iso": "en"}]""");
        // LV is a plain number here, so "User/LV" can stand in a condition, while "User/레벨" and
        // "User/LV/1" lead nowhere and are refused.
        Write("start/User.json", """{"LV": 1}""");
        // The one item that "key:Items" accepts: "00000002" and "금" fail because they are not keys
        // of this table.
        Write("data/Items.json", """{"00000001": {"이름": "Bow", "값": 1}}""");
    }

    public void Dispose() => root.Delete(recursive: true);

    /// <summary>
    /// Lines and columns count from 1, and the kind of fault decides where the place points. An
    /// unknown key is reported at its value (column 36, the 2 after "속도"), a missing one at the
    /// opening brace of its row (column 8), and a key that stands twice at its second appearance
    /// (column 10). A wrong element has its own column (36 for "금"), but a list of the wrong length
    /// is reported at its bracket (35). A CSV row with too few cells has only a line. A null fault
    /// means that just the place is checked.
    /// </summary>
    [Theory]
    [InlineData("Rows.json", "{\n  \"a\": {\"이름\": \"A\", \"힘\": 1.0, \"속도\": 2}\n}", "(2,36)",
        "a: The key \"속도\" is unknown here.")]
    [InlineData("Rows.json", "{\n  \"a\": {\"이름\": \"A\"}\n}", "(2,8)", "a: The key \"힘\" is missing.")]
    [InlineData("Rows.json", "{\"a\": {\"이름\": \"A\", \"힘\": 1}}", "(1,24)", "a/힘: 1 is no double. Write 1.0.")]
    [InlineData(
        "Rows.json", "{\"a\": {\"이름\": \"A\", \"힘\": 1.0, \"보상\": [\"금\", 5]}}",
        "(1,36)", "a/보상/0: \"금\" is no goods.")]
    [InlineData(
        "Rows.json", "{\"a\": {\"이름\": \"A\", \"힘\": 1.0, \"보상\": [\"00000001\"]}}",
        "(1,35)", "a/보상: a list is no reward.")]
    [InlineData("Rows.json", "{\"a\": {\"이름\": \"A\", \"힘\": 1.0, \"조건\": \"$&:User/레벨 >= 3\"}}", "(1,35)",
        "a/조건: \"$&:User/레벨 >= 3\" is no condition.")]
    [InlineData("Rows.json", "{\"a\": {\"이름\": \"A\", \"힘\": 1.0, \"조건\": \"$&:User/LV/1 >= 3\"}}", "(1,35)",
        "a/조건: \"$&:User/LV/1 >= 3\" is no condition.")]
    [InlineData("Rows.json", "{\"a\": {\"이름\": \"A\", \"힘\": 1.0, \"조건\": \"$&:User/LV => 3\"}}", "(1,35)",
        "\"$&:User/LV => 3\" can't be read: its test is none of True, False, Exist")]
    [InlineData("Rows.json",
        "{\"a\": {\"이름\": \"A\", \"힘\": 1.0, \"짐\": [1, 2]}, \"b\": {\"이름\": \"A\", \"힘\": 1.0, \"짐\": [1]}}",
        "(1,75)", "b/짐: a list is no item.")]
    [InlineData("Rows.json", "{\"a\": {\"이름\": \"A\", \"힘\": 1.0, \"식\": \"$#:a = 1 ** 2\"}}", "(1,34)", null)]
    [InlineData("Rows.json", "{\"a\": {\"이름\": \"A\", \"힘\": 1.0, \"식\": \"$#:a = (b + 2 * c\"}}", "(1,34)",
        "\"$#:a = (b + 2 * c\" can't be read: it has not as many \"(\" as \")\".")]
    [InlineData("Rows.json", "{\"a\": {\"이름\": \"A\", \"힘\": 1.0, \"식\": \"$#:a = Max(b)\"}}", "(1,34)",
        "\"$#:a = Max(b)\" can't be read: Max has no argument 2.")]
    [InlineData("Rows.json", "{\"a\": {\"이름\": \"A\", \"힘\": \"$@:[0,[5,1],[5,2]]\"}}", "(1,24)",
        "\"$@:[0,[5,1],[5,2]]\" can't be read: it needs keys, and each level above")]
    [InlineData("Scenes.json", "{\"a\": [[\"00000001\", 1], [\"금\", 2]]}", "(1,26)", "a/1/0: \"금\" is no goods|is:나.")]
    [InlineData("Rows.json", "{\"a\": {\"이름\": \"활\", \"힘\": 1.0}}", "(1,14)",
        "\"활\" is not translated: add a/이름 to Rows_en.json.")]
    [InlineData("Rows.json", "{\n\"a\": {}, \"a\": {}}", "(2,10)",
        "The key \"a\" stands here twice: only the last would count.")]
    [InlineData("Rows.json", "{\"a\": \n[1,]}", "(2,4)", null)]
    [InlineData("Ids.csv", "id,item,n\nx,00000001,3\n", "(2,3)",
        "The id 00000001 reads as the number 1: write \"00000001\" in quotes.")]
    [InlineData("Ids.csv", "id,item,n\nx,\"00000001\",3\ny,\"00000002\",4\n", "(3,3)",
        "y/item: \"00000002\" is no key:Items.")]
    [InlineData("Ids.csv", "id,item,n\nx,\"00000001\"\n", "(2)", "The row \"x\" has 2 cells, the table 3 columns.")]
    [InlineData("Items_en.json", "{\"00000002\": {\"이름\": \"Sword\"}}", "(1,14)",
        "The original has no \"00000002\" here.")]
    [InlineData("Assets/Items.json", "[{\"iso\": \"ko\"}]", "(1,1)",
        "data/Items.json has the same name and would take its place.")]
    [InlineData("Other.json", "{}", "(1,1)",
        "Nothing says what this table looks like: describe \"Other\" in settings/shapes.json.")]
    public void EveryFaultIsNamedWhereItStands(string file, string text, string place, string? fault)
    {
        Write("data/" + file, text);
        // Single also proves that one mistake brings no second fault in its wake.
        Fault found = Assert.Single(Build().Faults);
        // Only the start is compared, so an expected text may stop early, and a null one adds
        // nothing behind the prefix.
        Assert.StartsWith(
            $"{Path.Combine(root.FullName, "in", "data", file)}{place}: error CONTENT: {fault}", found.ToString());
    }

    /// <summary>
    /// Idle lines are added up over all entries of "Randoms": 3 + 4 = 7 is one short of the 8
    /// needed. An empty dialogue means that no file is written at all.
    /// </summary>
    [Theory]
    [InlineData("", "\"A\" has nothing to say: write Assets/Data/Dialog/A.json.")]
    [InlineData("""{"Randoms": [{"대사": ["1", "2", "3"]}, {"대사": ["4", "5", "6", "7"]}]}""",
        "\"A\" has 7 idle lines and needs at least 8.")]
    [InlineData("""{"Randoms": [{"대사": ["1", "2", "3", "4", "5", "6", "7", "8"]}]}""", null)]
    public void EveryPartnerHasEnoughToSay(string dialogue, string? fault)
    {
        // This replaces the constructor's shapes, so it must describe Items, Start/User and
        // Assets/Languages again: a table without a shape is a fault of its own and would join the
        // expected one.
        Write("settings/shapes.json", """
            {"tables": {"Items": {"*": {"이름": "text", "값": "number"}}, "Start/User": {"*": "long"}, "Assets/Languages": [{"iso": "word"}], "Assets/Data/Table/Characters": {"*": "long"}, "Assets/Data/Dialog/*": {"Randoms": [{"대사": ["text"]}]}}}
            """);
        Write("data/Assets/Data/Table/Characters.json", """{"A": 1}""");
        if (dialogue.Length > 0) Write("data/Assets/Data/Dialog/A.json", dialogue);
        Assert.Equal(fault is null ? [] : [fault], Build().Faults.Select(found => found.Text));
    }

    /// <summary>
    /// The condition gives the number that the Korean title, the English title and the store's
    /// title must all contain, and each faulty case spoils a different one of the three. Stage ids
    /// count from zero: 00000109 holds 1 and 09 and is named 2-10, while 00000213 asks only for
    /// chapter 3.
    /// </summary>
    [Theory]
    [InlineData("User/LV >= 22", "레벨 15", "Level 22", "레벨 22", "\"레벨 15\" is opened by 22, and should say so.")]
    [InlineData("User/스테이지/오픈 > '00000109'", "2-10 돌파", "Stage 2", "2-10 돌파",
        "\"Stage 2\" is opened by 2-10, and should say so.")]
    [InlineData("User/스테이지/오픈 > '00000213'", "3장 돌파", "Chapter 3", "2장 돌파",
        "\"2장 돌파\" is opened by 3, and should say so.")]
    [InlineData("User/스테이지/오픈 > '00000213'", "3장 돌파", "Chapter 3", "3장 돌파", null)]
    public void AnOfferIsNamedAfterWhatOpensIt(string condition, string ko, string en, string store, string? fault)
    {
        Write("settings/shapes.json", """
            {"tables": {"Items": {"*": {"이름": "text", "값": "number"}}, "Start/User": {"LV": "long", "스테이지?": {"오픈": "word"}}, "Assets/Languages": [{"iso": "word"}], "Assets/Data/Table/Shop": {"*": {"조건": "condition", "Title": "text"}}, "Assets/Store": [{"id": "word", "title": "word"}]}}
            """);
        // The stage must exist in the player's document, or the condition itself would be refused
        // as leading nowhere.
        Write("start/User.json", """{"LV": 1, "스테이지": {"오픈": "00000000"}}""");
        Write("data/Assets/Data/Table/Shop.json", $$$"""{"a": {"조건": "$&:{{{condition}}}", "Title": "{{{ko}}}"}}""");
        Write("data/Assets/Data/Table/Shop_en.json", $$$"""{"a": {"Title": "{{{en}}}"}}""");
        // The id "a" ties this entry to the shop's row "a", whose condition its title has to
        // match.
        Write("assets/Store.json", $$$"""[{"id": "a", "title": "{{{store}}}"}]""");
        Assert.Equal(fault is null ? [] : [fault], Build().Faults.Select(found => found.Text));
    }

    /// <summary>
    /// Worth is counted in jewels, at the rates of the unbadged rows. In the first case 10 keys at
    /// 10 jewels and 300 jewels make 400, twice the 200 that the price buys, so X2 holds and X3
    /// doesn't. The daily goods count more than once: a single helping would leave the third case
    /// at 0.4 or less, not 1.7. Goods without a known price, such as "씨앗", add nothing, hence 0.0.
    /// </summary>
    [Theory]
    [InlineData(2, "[\"현금\", 200]", "[\"보석\", 300, \"열쇠\", 10]", "[]", null)]
    [InlineData(3, "[\"현금\", 200]", "[\"보석\", 300, \"열쇠\", 10]", "[]", "2.0")]
    [InlineData(2, "[\"현금\", 1000]", "[\"보석\", 300]", "[\"보석\", 100]", "1.7")]
    [InlineData(2, "[\"보석\", 20]", "[\"열쇠\", 4]", "[]", null)]
    [InlineData(1, "[\"현금\", 200]", "[\"씨앗\", 9000]", "[]", "0.0")]
    public void AnOfferIsWorthWhatItsBadgeSays(long badge, string price, string goods, string daily, string? worth)
    {
        Write("settings/shapes.json", """
            {"tables": {"Items": {"*": {"이름": "text", "값": "number"}}, "Start/User": {"*": "long"}, "Assets/Languages": [{"iso": "word"}], "Assets/Data/Table/Shop": {"*": {"가치?": "long", "구입비용": ["word|long"], "보상": ["word|long"], "일일보상?": ["word|long"]}}}}
            """);
        // Jewels cost 1 for 1 in "few" but come 2 for 1 in "many"; a key costs 10 jewels in "key"
        // and 18 in "keys", and the expected worths rest on 10. The spaces between the last braces
        // are needed, since "}}" would end an interpolation here.
        Write("data/Assets/Data/Table/Shop.json", $$"""
            {"few": {"구입비용": ["현금", 100], "보상": ["보석", 100]}, "many": {"구입비용": ["현금", 1000], "보상": ["보석", 2000]},
              "key": {"구입비용": ["보석", 50], "보상": ["열쇠", 5]}, "keys": {"구입비용": ["보석", 90], "보상": ["열쇠", 5]},
              "a": {"가치": {{badge}}, "구입비용": {{price}}, "보상": {{goods}}, "일일보상": {{daily}} } }
            """);
        Assert.Equal(worth is null ? [] : [$"This offer is worth {worth} times its price, so it can't say X{badge}."],
            Build().Faults.Select(found => found.Text));
    }

    /// <summary>
    /// The row "pack" sells one jewel for each unit of cash, so 400 buys 400 jewels. Nine keys at
    /// 10 and 300 jewels make 390 and fail, ten make 400 and pass. A bundle with a mask, which no
    /// row here sells, passes though its jewels alone fall short, and so does a row on another
    /// shelf.
    /// </summary>
    [Theory]
    [InlineData("패키지", "[\"보석\", 300, \"열쇠\", 9]", "This bundle is worth 390 jewels, and its price buys 400.")]
    [InlineData("패키지", "[\"보석\", 300, \"열쇠\", 10]", null)]
    [InlineData("패키지", "[\"보석\", 300, \"마스크\", \"$0x:00000002\"]", null)]
    [InlineData("패스", "[\"보석\", 300]", null)]
    public void ABundleIsWorthTheJewelsThatItsPriceBuys(string shelf, string goods, string? fault)
    {
        Write("settings/shapes.json", """
            {"tables": {"Items": {"*": {"이름": "text", "값": "number"}}, "Start/User": {"*": "long"}, "Assets/Languages": [{"iso": "word"}], "Assets/Data/Table/Shop": {"*": {"메인탭": "word", "구입비용": ["word|long"], "보상": ["word|long|uint"]}}}}
            """);
        Write("data/Assets/Data/Table/Shop.json", $$"""
            {"pack": {"메인탭": "재화", "구입비용": ["현금", 300], "보상": ["보석", 300]},
              "key": {"메인탭": "재화", "구입비용": ["보석", 50], "보상": ["열쇠", 5]},
              "a": {"메인탭": "{{shelf}}", "구입비용": ["현금", 400], "보상": {{goods}} } }
            """);
        Assert.Equal(fault is null ? [] : [fault], Build().Faults.Select(found => found.Text));
    }

    /// <summary>
    /// An equal price passes: 10 artifacts sell for 10 * 100 = 1000, just what they cost. 30 sell
    /// for 3000, one more than 2999. The summon paid in shells isn't compared, because artifacts
    /// sell for gems.
    /// </summary>
    [Fact]
    public void NoSummonCostsLessThanItsArtifactsSellFor()
    {
        Write("settings/shapes.json", """
            {"tables": {"Items": {"*": {"이름": "text", "값": "number"}}, "Start/User": {"*": "long"}, "Assets/Languages": [{"iso": "word"}], "Assets/Data/Table/Summon": {"소환": [["long", "word", "long"]]}, "Assets/Data/Table/Manager": {"유물판매": ["word", "long"]}}}
            """);
        Write("data/Assets/Data/Table/Manager.json", """{"유물판매": ["gems", 100]}""");
        Write("data/Assets/Data/Table/Summon.json", """
            {"소환": [[10, "gems", 1000], [3, "shells", 1],
              [30, "gems", 2999]]}
            """);
        Fault found = Assert.Single(Build().Faults);
        Assert.Equal((2, "30 artifacts sell for 3000, so their summon can't cost 2999."), (found.Line, found.Text));
    }

    /// <summary>
    /// The second build runs in the same folders as the first, so the fault must vanish once the
    /// English file is there.
    /// </summary>
    [Fact]
    public void ALongTextNeedsAFileInEachLanguage()
    {
        Write("data/Terms/Terms_ko.txt", "약관");
        Assert.Equal("It is not translated: add data/Terms/Terms_en.txt.", Assert.Single(Build().Faults).Text);
        Write("data/Terms/Terms_en.txt", "Terms");
        Assert.Empty(Build().Faults);
    }

    [Fact]
    public void TheGamesOwnDataPassesAndReadsBackInBothLanguages()
    {
        string output = Path.Combine(root.FullName, "out");
        Report report = new Builder([new TableStep()]).Run(RealContent(), output);
        Assert.Empty(report.Faults);

        var folder = new Brix.DataFolder(Path.Combine(output, "data"));
        byte[] keys = System.Text.Encoding.UTF8.GetBytes(Brix.CipherSettings.Current.DataKey);
        foreach (string source in Directory.EnumerateFiles(
            Path.Combine(RealContent(), "data"), "*.*", SearchOption.AllDirectories))
        {
            // Other files, such as long texts, are no tables and can't go through the parser.
            if (Path.GetExtension(source) is not (".csv" or ".json")) continue;
            object? expected = Brix.Parser.ToData(File.ReadAllText(source), Path.GetExtension(source));
            // Without a language the original must come back unchanged, so it can be held against
            // the source parsed directly.
            object? read = Brix.Parser.LoadPatch(
                folder, keys, Path.GetRelativePath(Path.Combine(RealContent(), "data"), source), null);
            // Compared as JSON text, so nested dictionaries and lists need no equality of their
            // own.
            Assert.Equal(Brix.Json.Serialize(expected), Brix.Json.Serialize(read));
        }

        // In English the row keeps its Korean key and only its name is translated. These values
        // come from the real tables, so a change to this monster there must be followed here.
        var monsters = (Brix.DictionaryObject)Brix.Parser.LoadPatch(
            folder, keys, "Assets/Data/Table/Monsters.json", "en")!;
        Brix.DictionaryObject dew = monsters.Dictionary("이슬방울", true);
        Assert.Equal("Dewdrop", dew.String("이름", ""));
        Assert.Equal(1.0, dew.Double("생명력"));
    }

    private Report Build() =>
        new Builder([new TableStep()]).Run(Path.Combine(root.FullName, "in"), Path.Combine(root.FullName, "out"));

    /// <summary>
    /// The path is relative to "in". An existing file is overwritten, which is how a test replaces
    /// what the constructor wrote.
    /// </summary>
    private void Write(string path, string text)
    {
        string full = Path.Combine(root.FullName, "in", path);
        Directory.CreateDirectory(Path.GetDirectoryName(full)!);
        File.WriteAllText(full, text);
    }

    /// <summary>
    /// Climbs from the test binaries to the folder that holds the solution file. The tests of
    /// documents and keys take the repository's root from this result, as its parent.
    /// </summary>
    internal static string RealContent()
    {
        string? folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder!, "LanternParade.slnx"))) folder = Path.GetDirectoryName(folder);
        return Path.Combine(folder!, "content");
    }
}
