/*
 * Checks conditions such as "User/LV >= 10": how they are parsed, evaluated against the data under
 * Data.Root and written back. The constructor fills that shared root with one value of each
 * interesting kind, and the cases name these entries by path. Paths are looked up when a condition
 * is evaluated, so a value that arrives after parsing still changes the answer and even the kind
 * of the literal beside it.
 */
namespace Brix.Tests;

public class ConditionTests : DataRootTest
{
    /// <summary>
    /// xUnit creates the class anew for each case, so these entries are set again before each one.
    /// </summary>
    public ConditionTests()
    {
        Data.Root["User"] = Trees.Dic(
            ("LV", 12L), ("int", 0), ("배율", 1.5), ("on", true), ("이름", "abc"), ("False", "False"), ("null", null),
            ("오픈", 0x209u), ("큰수", new IntInfinity(5, 9)), ("음수", -3L),
            ("목록", Trees.List(5L, "a", 7u)), ("영지", Trees.Dic(("왕궁", 1L), ("빈곳", null))));
        Data.Root["최고"] = 10;
    }

    /// <summary>
    /// A missing value counts as false and sorts below numbers and texts, but does not equal a
    /// text. An id, stored as uint, reads its literal as hexadecimal, and ∋ tests its bits: 0x209
    /// contains 0x201 because 0x209 &amp; 0x201 is 0x201, and shares no bit with 6. In a dictionary
    /// ∋ looks for a key whose value isn't null. An unknown operator, a lone path or an empty text
    /// is simply false.
    /// </summary>
    [Theory]
    [InlineData("User/on True", true)]
    [InlineData("User/on False", false)]
    [InlineData("User/int False", true)]
    [InlineData("User/False False", true)]
    [InlineData("User/없음 True", false)]
    [InlineData("User/없음 False", true)]
    [InlineData("User/없음 Exist", false)]
    [InlineData("User/없음 ! Exist", true)]
    [InlineData("User/null Exist", false)]
    [InlineData("User/int Exist", true)]
    [InlineData("User/LV == 12", true)]
    [InlineData("User/LV != 12", false)]
    [InlineData("User/LV > 12", false)]
    [InlineData("User/LV >= 12", true)]
    [InlineData("User/LV <= 11", false)]
    [InlineData("User/LV <= 12", true)]
    [InlineData("User/int >= 0.5", false)]
    [InlineData("User/LV < 12.5", true)]
    [InlineData("User/음수 < -2", true)]
    [InlineData("User/배율 > 1", true)]
    [InlineData("User/배율 == 1.5", true)]
    [InlineData("User/큰수 > 4999999999", true)]
    [InlineData("User/LV > 최고", true)]
    [InlineData("최고 >= User/LV", false)]
    [InlineData("User/LV > User/없음", true)]
    [InlineData("User/이름 == User/없음", false)]
    [InlineData("User/없음 < 1", true)]
    [InlineData("User/없음 < '가'", true)]
    [InlineData("User/이름 < 'abd'", true)]
    [InlineData("User/이름 ∋ 'bc'", true)]
    [InlineData("User/오픈 > '00000209'", false)]
    [InlineData("User/오픈 >= '00000209'", true)]
    [InlineData("User/오픈 == 209", true)]
    [InlineData("User/오픈 ∋ '00000201'", true)]
    [InlineData("User/오픈 !∋ '00000006'", true)]
    [InlineData("User/목록 ∋ 5", true)]
    [InlineData("User/목록 !∋ 'a'", false)]
    [InlineData("User/목록.count == 3", true)]
    [InlineData("User/영지 ∋ '왕궁'", true)]
    [InlineData("User/영지 ∋ '빈곳'", false)]
    [InlineData("User/없음 ∋ 1", false)]
    [InlineData("User/LV => 1", false)]
    [InlineData("User/LV", false)]
    [InlineData("", false)]
    public void Conditions_hold_or_not(string text, bool expected) =>
        Assert.Equal(expected, DataCondition.Parse(text).True);

    /// <summary>
    /// Whatever follows a complete condition is dropped. ToSerialize keeps the full path and can be
    /// parsed again, while ToString shortens the first part for display.
    /// </summary>
    [Theory]
    [InlineData("User/LV >= 10", "User/LV >= 10", ".../LV >= 10")]
    [InlineData("User/LV >= -10", "User/LV >= -10", ".../LV >= -10")]
    [InlineData("User/LV > 최고 12", "User/LV > 최고", ".../LV > 최고")]
    [InlineData("User/이름 == 'a b' c", "User/이름 == 'a b'", ".../이름 == 'a b'")]
    [InlineData("User/이름 ! Exist", "User/이름 ! Exist", ".../이름 ! Exist")]
    [InlineData("User/on True 5", "User/on True", ".../on True")]
    public void Conditions_are_written_as_they_are_read(string text, string stored, string shown)
    {
        DataCondition condition = DataCondition.Parse(text);
        Assert.Equal((stored, shown), (condition.ToSerialize(), condition.ToString()));
        // Equal conditions must share a hash code, or they would be lost as keys of a dictionary
        // or set.
        Assert.Equal(condition, DataCondition.Parse(stored));
        Assert.Equal(condition.GetHashCode(), DataCondition.Parse(stored).GetHashCode());
    }

    [Fact]
    public void A_literal_takes_the_kind_of_the_value_once_there_is_one()
    {
        var condition = new DataCondition("User/늦게", DataCondition.IF.Equal, "", "12");
        // Nothing is stored at the path yet, so the literal is read by its own form, as a whole
        // number. Once 12.0 is there it becomes a double.
        Assert.Equal(12L, condition.SrcValue);
        Data.Root.Dictionary("User", true)["늦게"] = 12.0;
        Assert.Equal(12.0, condition.SrcValue);
        Assert.True(condition.True);

        condition.SrcValue = 0x1Fu;
        // An id is written as eight quoted hexadecimal digits, so 0x1F gives '0000001F'.
        Assert.Equal("User/늦게 == '0000001F'", condition.ToSerialize());
        condition.SrcValue = "말";
        Assert.Equal("User/늦게 == '말'", condition.ToSerialize());
    }

    [Fact]
    public void Placeholders_stand_for_a_name_for_a_while()
    {
        DataCondition condition = DataCondition.Parse("User/{Name} >= User/{Name}");
        Assert.False(condition.Equals(DataCondition.Parse("User/{Name} >= User/LV")));
        // Replace fills the placeholder on both sides, which makes it 12 >= 12, and Restore brings
        // the original paths back.
        condition.Replace("{Name}", "LV");
        Assert.True(condition.True);
        Assert.Equal("User/LV >= User/LV", condition.ToSerialize());
        condition.Restore();
        Assert.Equal("User/{Name} >= User/{Name}", condition.ToSerialize());
    }

    [Fact]
    public void An_id_is_only_compared_with_hexadecimal_literals()
    {
        // The path already holds an id, so the literal is refused while parsing, before anything
        // is evaluated.
        var e = Assert.Throws<FormatException>(() => DataCondition.Parse("User/오픈 > 2z"));
        Assert.Equal("\"2z\" is compared with an id and must be hexadecimal.", e.Message);
    }
}
