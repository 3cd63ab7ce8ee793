/*
 * Tests how FieldTable makes the row of a field from its id: what comes from the chapter, in which
 * language, with which scenery, from which file, and how long it is kept. Ids are eight
 * hexadecimal digits, so "0000000F" is followed by "00000010". Some tests first change the shared
 * tables or the player's data and then ask, and the order matters because rows are cached once
 * they are made.
 */
using Brix;
using Brix.Server;

namespace Game.Tests.World;

public sealed class FieldTableTests : PartyTest
{
    [Fact]
    public void Rows_take_after_their_chapter_and_only_listed_ones_have_a_cost()
    {
        // The chapter is changed before either row is asked for. Both ids lie in one chapter, so
        // both have to show the change.
        DictionaryObject chapter = FieldTable.GetFieldSetting("00000010");
        chapter["설정"] = Parse("""{"진형":2,"타이머":true}""");
        chapter["비용"] = 7L;

        DictionaryObject listed = FieldTable.GetField("0000000F"), between = FieldTable.GetField("00000010");

        // The second number of the monsters follows the id: 0x0F gives 15 and 0x10 gives 16.
        Assert.Equal((15, 16), (listed.List("몬스터", true).Int(1), between.List("몬스터", true).Int(1)));
        Assert.All([listed, between], row =>
        {
            Assert.Equal(("이슬 초원", "Assets/Scenes/Field/Meadow.scene"), (row.String("이름", ""), row.String("배경", "")));
            Assert.Equal((0, true), (row.Dictionary("설정", true).Int("진형"), row.Dictionary("설정", true).Bool("타이머")));
        });
        Assert.Equal((7, false), (listed.Int("비용"), between.ContainsKey("비용")));
        Assert.Same(between, FieldTable.GetField("00000010"));
        // The row in the table must stay bare. If the chapter's values were written into it, they
        // would outlive the cached row.
        Assert.False(BlackboardQ5.Cache.Table("StageField")!.Dictionary("0000000F", true).ContainsKey("이름"));
    }

    [Fact]
    public void A_chapter_lists_its_stages_in_order_and_in_the_language_of_the_moment()
    {
        // Chapter 1 runs from 0x100 to 0x113, which makes twenty stages.
        Assert.Equal(Enumerable.Range(0x100, 20).Select(id => $"{id:X8}"), FieldTable.GetStageField(1).Keys);
        Assert.Equal("잠든 초원", FieldTable.GetField("00000105").String("이름", ""));

        // The same id was asked for a moment ago, so a cached Korean row must not be given out
        // now.
        SpeakEnglish();

        Assert.DoesNotContain("초원", FieldTable.GetField("00000105").String("이름", ""));
    }

    [Theory]
    [InlineData("골드"), InlineData("경험치"), InlineData("장비_강화석")]
    public void No_stage_pays_less_than_the_one_before(string good)
    {
        int chapters = BlackboardNet.ChapterIndex(Stages.Last) + 1;
        long[] paid =
            [.. Enumerable.Range(0, chapters).SelectMany(FieldTable.GetStageField).Select(row => row.Value.Long(good))];

        // Sorting leaves a list alone only if it never falls; equal neighbours are allowed.
        Assert.Equal(paid.Order(), paid);
    }

    /// <summary>
    /// The second value runs from 0 to 19 along a road, whatever its length: the ten levels from
    /// 01000200 to 01000209 begin at 0 and end at 19.
    /// </summary>
    [Theory]
    [InlineData("00000009", "Meadow", 9), InlineData("00000713", "Garden", 19)]
    [InlineData("01000200", "Mine", 0), InlineData("01000209", "Mine", 19)]
    [InlineData("02020032", "Snow", 9), InlineData("02010000", "Meadow", 0)]
    public void The_night_passes_from_a_roads_first_level_to_its_last(string id, string place, int stage) =>
        Assert.Equal(($"Assets/Scenes/Field/{place}.scene", stage), Place.Of(id));

    [Theory]
    [InlineData("0000FF00")]
    [InlineData("04000001")]
    [InlineData("7F000000")]
    [InlineData("../x")]
    public void An_id_outside_its_file_fails_by_name(string id) =>
        Assert.Equal($"There is no field \"{id}\".",
            Assert.Throws<KeyNotFoundException>(() => FieldTable.GetField(id)).Message);

    [Fact]
    public void A_server_may_name_another_file()
    {
        // Only server B names another file, so on C the name that was asked for comes back.
        Data.Root.Dictionary("Manager", true).Dictionary("서버테이블", true)["B"] = Parse("""{"StageField":"Harder"}""");
        string FileOn(string server)
        {
            User["서버"] = server;
            return FieldTable.MapFields.GetFieldFile("StageField");
        }

        Assert.Equal(("Harder", "StageField"), (FileOn("B"), FileOn("C")));
    }

    [Fact]
    public void The_cache_drops_the_row_that_was_used_longest_ago()
    {
        // A thousand rows fill the cache. Reading "0" makes it the latest used, which leaves "1"
        // as the oldest when "new" comes in. The check below only reads, and so pushes nothing
        // out.
        for (int i = 0; i < 1000; i++) FieldTable.AddCachedFields($"{i}", []);
        FieldTable.CachedField("0");

        FieldTable.AddCachedFields("new", []);

        Assert.Equal(["1"],
            Enumerable.Range(0, 1000).Select(i => $"{i}").Where(id => FieldTable.CachedField(id) is null));
    }
}
