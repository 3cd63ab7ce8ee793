/*
 * Checks lookups in BlackboardQ5 that turn keys and worn items into places, icon names and display
 * names, including what is given when nothing fits.
 */
using Brix;

namespace Battle.Tests;

public class VocabularyTests
{
    [Theory]
    [InlineData("LV", 0)]
    [InlineData("Exp", 2)]
    [InlineData("공격력", 3)]
    [InlineData("회복력", 3)]
    [InlineData("생명력", 4)]
    [InlineData("없음", -1)]
    public void A_partners_value_is_found_by_a_part_of_its_name(string key, int place) =>
        Assert.Equal(place, BlackboardQ5.PartnerPropertyIndex(key));

    /// <summary>
    /// The fifth entry is the icon and the fourth the costume. A list that ends at the fourth gives
    /// the costume, and an empty list falls back to CreatureID.
    /// </summary>
    [Theory]
    [InlineData("""["a","b","c","costume","icon",null]""", "icon")]
    [InlineData("""["a","b","c","costume"]""", "costume")]
    [InlineData("""["a","b","c","costume",""]""", "hero")]
    [InlineData("[]", "hero")]
    public void A_user_is_shown_by_icon_costume_or_hero(string worn, string icon) =>
        Assert.Equal(icon,
            BlackboardQ5.IconName(new DictionaryObject { ["장착"] = Json.ToJsonObject(worn), ["CreatureID"] = "hero" }));

    [Fact]
    public void Stats_are_called_by_the_first_part_that_has_a_name()
    {
        // The root data is shared, so the old table is put back at the end. Reset follows both
        // changes of use, so that names are not carried from one table to the other.
        Data.Root.TryGetValue("String", out object? before);
        BlackboardQ5.Reset();
        Data.Root["String"] = Json.ToJsonObject("""{"능력치표시":{"추가":"더","공격력":"힘"}}""");
        // Both parts have a name and the first wins; in the next line 버프 has none, so 추가 is used.
        Assert.Equal("힘", BlackboardQ5.Property.ToDisplayName("공격력_추가"));
        Assert.Equal("더", BlackboardQ5.Property.ToDisplayName("버프_추가"));
        Assert.Null(BlackboardQ5.Property.ToDisplayName("버프"));
        Data.Root["String"] = before;
        BlackboardQ5.Reset();
    }
}
