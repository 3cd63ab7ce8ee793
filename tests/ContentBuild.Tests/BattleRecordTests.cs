/*
 * Checks that the table step of the content build reports faulty records at the right place with
 * the right text. The constructor copies the real content into a temporary folder, and xUnit makes
 * a new object for each test, so each one damages its own copy. Replace, Append and Change plant a
 * fault and return where and how it should be reported. As arguments they run before AssertFaults,
 * which then builds once and compares all faults together.
 */
using ContentBuild.Tables;

namespace ContentBuild.Tests;

/// <summary>Faults planted in a copy of the game's own records of creatures and skills.</summary>
public sealed class BattleRecordTests : IDisposable
{
    /// <summary>
    /// An entry left open after its last comma: a test adds the remaining keys and Append the
    /// closing brace. What it holds must itself be free of faults, as AssertFaults counts them all.
    /// </summary>
    private const string Spark =
        """{"name": "불꽃", "flag": 0, "properties": "Player/화염구/능력치", "action": "Player/화염구/효과", """;

    private readonly DirectoryInfo root = Directory.CreateTempSubdirectory("content");

    public BattleRecordTests()
    {
        foreach (SourceFile file in new Source(CheckTests.RealContent()).Files)
        {
            // The relative path is kept, because the tables refer to pictures and sounds by path
            // and the faults name the place.
            string copy = Path.Combine(Content, file.Path);
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            // Of pictures and sounds the tables know only the names.
            File.WriteAllBytes(copy, file.Extension is ".json" or ".csv" ? File.ReadAllBytes(file.FullPath) : []);
        }
    }

    private string Content => Path.Combine(root.FullName, "in");

    public void Dispose() => root.Delete(recursive: true);

    [Fact]
    public void A_name_that_leads_nowhere_is_reported_with_its_file_and_line() => AssertFaults(
        Replace("Creatures", "\"figure\": \"archer\"", "\"figure\": \"nobody\"",
            "\"nobody\" is no file:look/figures/*.json."),
        Replace("Creatures", "\"hit_metal\"", "\"hit_glass\"", "\"hit_glass\" is no sound."),
        Replace("Creatures", "[\"별빛찌르기\"]", "[\"없는기술\"]", "\"없는기술\" is no skill."),
        Replace("Creatures", "\"Characters/B\"", "\"Characters/Z\"", "\"Characters/Z\" is no path."),
        Replace("Skills", "\"Whirlwind\"", "\"Hurricane\"", "\"Hurricane\" is no skill kind."),
        Replace("Skills", "\"effect\": \"blaze\"", "\"effect\": \"blase\"", "\"blase\" is no effect."),
        Replace("Skills", "\"sound\": \"swish\"", "\"sound\": \"swoosh\"", "\"swoosh\" is no sound."),
        Replace("Skills", "Player/돌진/효과", "Player/돌진/결과", "\"Player/돌진/결과\" is no path."));

    [Fact]
    public void A_skill_that_lacks_what_its_kind_needs_is_reported_with_its_line() => AssertFaults(
        Append(""" "kind": "Fireball" """, "A Fireball skill has nothing to fire: give it \"projectiles\"."),
        Append(""" "kind": "Healing", "projectiles": [] """,
            "A Healing skill has nothing to fire: give it \"projectiles\"."),
        Append(""" "kind": "Twister", "projectiles": [{"kind": "Time"}] """,
            "A Twister skill can't fire a Time, only: Twister."),
        Append(""" "kind": "Meteor", "projectiles": [{"kind": "Meteor"}] """, "A Meteor needs \"members\"."),
        Append(""" "kind": "WhirlBlade", "projectiles": [{"kind": "Time"}] """,
            "A blade that circles needs an \"arm\"."),
        Append(
            """ "kind": "SwordSpirit", "projectiles": [{"kind": "Group", "members": [{"kind": "Time"}]}] """,
            "Members of the kind SwordSpirit and a skill of that kind go only with each other."),
        Append(""" "kind": "Totem" """, "A Totem skill has nobody to summon: give it a \"creature\"."));

    /// <summary>
    /// The CSV keeps its JSON in a quoted field, where each quote is doubled, so the text to find
    /// ends in two quotes and a brace.
    /// </summary>
    [Fact]
    public void A_stage_announces_none_but_a_boss() => AssertFaults(
        Change("data/Assets/Data/Fields/StageField.csv", "배부른등불먹보\"\"}", "이슬방울\"\"}", "\"이슬방울\" is no boss."));

    [Fact]
    public void A_skill_of_the_hero_needs_its_icon()
    {
        // The returned place is dropped: the damage is in Pictures, but the fault is expected in
        // Player.json, where the skill stands.
        Replace("Pictures", "\"화염구\"", "\"불공\"", "");
        AssertFaults((Path.Combine(Content, "data", "Assets", "Data", "Table", "Player.json"),
            "\"화염구\" has no icon: give it a line in assets/Pictures.json."));
    }

    private void AssertFaults(params (string Place, string Text)[] expected)
    {
        Report report = new Builder([new TableStep()]).Run(Content, Path.Combine(root.FullName, "out"));
        string[] faults = [.. report.Faults.Select(fault => fault.ToString())];
        // Start and end are compared, not what lies between them, such as the column.
        foreach ((string place, string text) in expected)
            Assert.Contains(faults, f =>
                f.StartsWith(place, StringComparison.Ordinal) && f.EndsWith(text, StringComparison.Ordinal));
        // With the equal count, a surplus fault fails the test too, such as one that follows from
        // a planted fault.
        Assert.Equal(expected.Length, faults.Length);
    }

    private (string Place, string Text) Append(string keys, string fault) =>
        Replace("Skills", "\n]", $",{Spark}{keys}}}\n\n]", fault);

    private (string Place, string Text) Replace(string table, string sound, string faulty, string fault) =>
        Change($"assets/{table}.json", sound, faulty, fault);

    /// <summary>Changes the first such text in a file; the fault is expected on its line.</summary>
    private (string Place, string Text) Change(string file, string sound, string faulty, string fault)
    {
        string path = Path.Combine(Content, file), text = File.ReadAllText(path);
        // If the text is no longer in the content, at is -1 and the slice below throws, so an
        // outdated test fails instead of planting nothing.
        int at = text.IndexOf(sound, StringComparison.Ordinal);
        File.WriteAllText(path, text[..at] + faulty + text[(at + sound.Length)..]);
        return ($"{path}({text.AsSpan(0, at).Count('\n') + 1},", fault);
    }
}
