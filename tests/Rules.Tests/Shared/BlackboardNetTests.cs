/*
 * Pins down the shared helpers for ids, stages, guide missions, names and levels with fixed inputs
 * and answers. The tests build small tables, from JSON through Row or by hand, and pass them in,
 * so a changed answer points at the helper and not at a table of the game. Stage numbers are
 * hexadecimal: 00000213 is chapter 2 with level index 0x13, its twentieth level.
 */
using System.Text;

namespace Brix.Server.Tests;

public class BlackboardNetTests
{
    [Fact]
    public void Ids_hold_kind_chapter_and_index()
    {
        int dungeon = BlackboardNet.FieldID(BlackboardNet.Map.Dungeon, 3, 5), quest = BlackboardNet.QuestID(2, 7);
        // A dungeon has its chapter in the second byte (02 03 0005), a quest in the third (01 00
        // 02 07). ChapterIndex must tell the two layouts apart, whether it gets a number or its
        // text.
        Assert.Equal("02030005", BlackboardNet.IDToHex(dungeon));
        Assert.Equal((3, 5), (BlackboardNet.ChapterIndex(dungeon), BlackboardNet.FieldIndex("02030005")));
        Assert.Equal((2, 7), (BlackboardNet.ChapterIndex("01000207"), BlackboardNet.FieldIndex(quest)));
        Assert.Equal("FFFFFFFF", BlackboardNet.IDToHex(-1, true));
        // Text that is no hexadecimal number gives the fallback, here 7. FFFFFFFF is a valid id,
        // -1, and must not be taken for a failure.
        Assert.Equal([7, 7, -1], new[] { "zz", "", "FFFFFFFF" }.Select(text => BlackboardNet.HexToID(text, 7)));
        // 5 is binary 101: bits 0 and 2 stand for the first and the third letter.
        Assert.Equal(['A', 'C'], BlackboardNet.MaskToAlphabet(5));
    }

    [Theory]
    [InlineData(0x000, false, 0x000)]
    [InlineData(0x013, true, 0x100)]
    [InlineData(0x100, false, 0x013)]
    [InlineData(0x104, true, 0x105)]
    [InlineData(0x709, true, 0x709)]
    [InlineData(0x709, false, 0x708)]
    public void Stages_follow_each_other_across_chapters(int stage, bool next, int expected)
    {
        // Chapter 7 stands before chapter 1, so 0x013, the last of chapter 0's twenty levels,
        // reaches 0x100 only if the next chapter is found by number and not by its place in the
        // table.
        DictionaryObject chapters = Row("""{"0": {"MaxLevel": 20}, "7": {"MaxLevel": 10}, "1": {"MaxLevel": 20}}""");
        // Both ends hold still: 0x709 has no next stage and 0x000 none before it, so each answers
        // with itself.
        DictionaryObject manager = Row("""{"마지막 스테이지": "00000709"}""");
        Assert.Equal(expected, BlackboardNet.AddStageIndex(manager, stage, next, chapters));
    }

    [Theory]
    [InlineData("00000105", """{"a":15.0,"next":"00000030","list":[4],"text":"x"}""")]
    [InlineData("00000109", """{"a":20,"next":"00000040","list":[5],"text":"x"}""")]
    [InlineData("0000010A", "null")]
    public void Rows_between_two_fields_are_interpolated(string field, string expected)
    {
        // Field 105 lies halfway between the rows 101 and 109: 10 and 20 give 15, the ids 0x20 and
        // 0x40 give 0x30, and 2 and 5 give 3.5, rounded to 4. The list is as short as the shorter
        // one, and plain text comes from the later row. Past the last row there is no valid row at
        // all.
        DictionaryObject table = Row("""
            {"00000101": {"a": 10.0, "next": "00000020", "list": [2, 8], "text": "y"},
             "00000109": {"a": 20, "next": "00000040", "list": [5], "text": "x"}}
            """);
        DictionaryReader row = BlackboardNet.LerpFieldInfo(table, field);
        Assert.Equal(expected, row.IsValid ? Json.Serialize(row) : "null");
    }

    private static DictionaryObject Chapters =>
        Row("""{"2": {"MaxLevel": 20}, "3": {"MaxLevel": 20}, "4": {"MaxLevel": 10}}""");

    [Theory]
    [InlineData(4, "00000313")]
    [InlineData(5, "00000404")]
    [InlineData(7, "00000504")]
    [InlineData(9, "00000604")]
    public void The_guide_counts_the_stages_that_each_chapter_has(int round, string stage)
    {
        // The steps asked for are whole rounds of three past the last row, and each round moves
        // the stage on by five. Four rounds lead from 0x213 to 0x313. Seven make 35 stages: twenty
        // to 0x313, ten through chapter 4, and five into chapter 5, which the table lacks and
        // which counts ten levels here, as chapter 4 does.
        var row = new DictionaryObject { ["조건"] = DataCondition.Parse("User/스테이지/오픈 > '00000213'") };
        var table = new DictionaryObject { ["0"] = row, ["1"] = row, ["2"] = row };
        var condition = (DataCondition)BlackboardNet.GetMission(table, 2 + 3 * round, default, Chapters)["조건"]!;
        Assert.Equal(stage, condition.SrcText.Trim('\''));
    }

    [Theory]
    [InlineData(10, 8)]
    [InlineData(11, 7)]
    [InlineData(12, 9)]
    [InlineData(13, 8)]
    public void The_guide_goes_on_after_its_last_row(int step, int row)
    {
        var table = new DictionaryObject();
        for (int i = 0; i < 10; i++)
            table[$"{i}"] = new DictionaryObject
            {
                ["보석"] = 100L * i,
                ["조건"] = DataCondition.Parse("User/스테이지/오픈 >= '00000205'"),
            };
        DictionaryObject mission = BlackboardNet.GetMission(table, step, Row("""{"보석증가": 1}"""), Chapters);
        // Row 9 is the last, and after it the last three rows come round in the order 8, 7, 9. The
        // jewels grow with the distance: step 11 is 2 past the end and takes row 7, so it gives
        // 700 + 2 + 2 = 704.
        int past = step - 9;
        Assert.Equal(100 * row + past + past % 3, mission.Long("보석", 0));
        Assert.Equal(past == 3 ? "00000304" : past == 4 ? "00000304" : "FFFFFFFF",
            ((DataCondition)mission["조건"]!).SrcText.Trim('\''));
    }

    [Theory]
    [InlineData(" 달 ", "")]
    [InlineData("열세글자는너무길어서안돼요", "")]
    [InlineData(" GuestHouse", "guest")]
    [InlineData("myguest", "Guest")]
    [InlineData("Admin1", "admin")]
    [InlineData("좋은바보님", "바보")]
    [InlineData("달토끼", null)]
    [InlineData("José Müller", null)]
    [InlineData("달\u200B토끼", "")]
    [InlineData("\u3164\u3164", "")]
    [InlineData(". .", "")]
    public void Names_are_refused_with_the_word_in_the_way(string name, string? reason)
    {
        // Both spellings must get the same answer. Decomposed, 달 is three characters and José
        // Müller thirteen, yet the first stays too short and the second stays allowed, so length
        // has to be counted on the composed name. An empty reason means that no banned word is to
        // blame; null means that the name is accepted.
        foreach (NormalizationForm form in (NormalizationForm[])[NormalizationForm.FormC, NormalizationForm.FormD])
            Assert.Equal(reason, BlackboardNet.CheckNickname(name.Normalize(form), Row("""{"바보": 1}""")));
    }

    /// <summary>
    /// The Korean word is spelt here with four separate letters but becomes two asterisks, one for
    /// each composed syllable.
    /// </summary>
    [Theory]
    [InlineData("you Bad and bAD!", "you *** and ***!")]
    [InlineData("이 \u1107\u1161\u1107\u1169!", "이 **!")]
    public void Banned_words_become_asterisks_however_they_are_written(string text, string shown) =>
        Assert.Equal(shown, BlackboardNet.BadText(text, Row("""{"bad": 1, "바보": 1}""")));

    [Fact]
    public void Artifacts_at_the_highest_level_are_not_drawn()
    {
        ListObject artifacts = (ListObject)Json.ToJsonObject("[[1,5],[1,0]]")!;
        // The answer is a running total that ends at 1, here in eight equal steps of 0.125.
        Assert.Equal([0.125, 0.25, 0.375, 0.5, 0.625, 0.75, 0.875, 1.0],
            BlackboardNet.ArtifactRoles(10, [0.5, 1.0], artifacts)!);
        // The first artifact is at level 5, so with 5 as the highest level it adds nothing and its
        // bound stays 0. With 0 as the highest, nothing is left to draw and the answer is null.
        Assert.Equal(0, BlackboardNet.ArtifactRoles(5, [0.5, 1.0], artifacts)![0]);
        Assert.Null(BlackboardNet.ArtifactRoles(0, [0.5, 1.0], artifacts));
    }

    [Fact]
    public void Experience_reaches_levels_and_lists_of_ids_expand()
    {
        // 35 pays for the first two levels (10 + 20) and leaves 5. Adding 25 makes 60, exactly the
        // sum of all steps, which reaches level 3 with nothing left over.
        var level = new LevelExp([10, 20, 30], 35);
        Assert.Equal((2, 5L, 60L), (level.level, level.expOnLevel, level.max));
        level.Add(25);
        Assert.Equal((3, 0L), (level.level, level.expOnLevel));

        // Ids are read as hexadecimal, so A is 10, and a range includes both its ends. That makes
        // five ids, and index 5 is the first one out of range.
        var ids = new IDList("1, 5~7, A");
        Assert.Equal([1, 5, 6, 7, 10], Enumerable.Range(0, ids.Count).Select(ids.Get));
        Assert.StartsWith("범위를 벗어났습니다!!!", Assert.Throws<ArgumentOutOfRangeException>(() => ids.Get(5)).Message);
    }

    private static DictionaryObject Row(string json) => (DictionaryObject)Json.ToJsonObject(json)!;
}
