using Brix;
using Engine;
using static Brix.DataSerialize;

namespace Framework.Tests.Binding;

public sealed class DataSerializeTests : FrameworkTest
{
    private readonly List<string> shown = [];

    public DataSerializeTests()
    {
        Data.Root.Clear();
        Data.Root["User"] =
            Parser.ToData("""{"LV":12,"비율":0.125,"글":"7","이름":"달토끼","스킬":{"베기":{"LV":2},"찌르기":{"LV":5}}}""", ".json");
        Data.Root["String"] = Parser.ToData("""{"레벨":"Lv.{0} {1}"}""", ".json");
    }

    private DataString Entry(string path, DataFlag flag = 0)
    {
        DataString entry = new(path, flag);
        entry.onSerialize.Bind(shown.Add);
        return entry;
    }

    private string Take()
    {
        string taken = string.Join('|', shown);
        shown.Clear();
        return taken;
    }

    private static void Set(string path, object value)
    {
        string[] keys = path.Split('/');
        Table.DataSet(Data.Root, value, 0, keys);
        DataUpdateEvent.Notify(keys);
    }

    [Fact]
    public void An_object_that_its_own_text_switches_off_leaves_no_listener()
    {
        int before = DataUpdateEvent.ListenerCount;
        SceneObject badge = new("Badge");
        DataString count = new("User/없음");
        count.onSerialize.Bind(text => badge.Active = text.Length > 0);
        badge.Add<DataSerialize>(d =>
        {
            d.flag = SerializeFlag.데이터_변경감지;
            d.data.Add(count);
        });
        Frame();
        Assert.Equal((false, before), (badge.Active, DataUpdateEvent.ListenerCount));
    }

    [Theory]
    [InlineData("User/LV", (DataFlag)0, "12")]
    [InlineData("User/없음", (DataFlag)0, "")]
    [InlineData("User/없음", DataFlag.EmptyToZero | DataFlag.OnePlus, "1")]
    [InlineData("User/없음", DataFlag.OnePlus, "1")]
    [InlineData("User/글", DataFlag.ParseInt | DataFlag.OnePlus, "8")]
    [InlineData("User/이름", DataFlag.ParseInt, "0")]
    [InlineData("User/비율", DataFlag.FloatToPercent2, "12.5%")]
    [InlineData("User/비율", DataFlag.FloatToPercent0 | DataFlag.CastNumberUnit, "12%")]
    [InlineData("User/LV", DataFlag.FloatToPercent2, "12")]
    [InlineData("User/골드", DataFlag.CastNumberUnit, "123456B")]
    [InlineData("User/스킬.count", (DataFlag)0, "2")]
    [InlineData("User/스킬.key", (DataFlag)0, "스킬")]
    public void An_entry_is_converted_by_its_flags(string path, DataFlag flag, string text)
    {
        Table.DataSet(Data.Root, 12345678L, 0, "User", "골드");
        Assert.Equal(text, new DataString(path, flag).Value?.ToString() ?? "");
    }

    [Fact]
    public void A_change_reaches_the_entry_and_then_the_formats_that_show_it()
    {
        FormatString both = new("{0:0}/{1}"), second = new("<{1}>");
        FormatData table = new(2, 0, 1);
        both.onSerialize.Bind(shown.Add);
        second.onSerialize.Bind(shown.Add);
        table.onSerialize.Bind(shown.Add);
        DataSerialize data = new SceneObject("row").Add<DataSerialize>(d =>
        {
            d.flag = SerializeFlag.데이터_변경감지;
            d.data.AddRange([Entry("User/LV"), Entry("User/이름"), Entry("String/레벨")]);
            d.formatStrings.AddRange([both, second]);
            d.formatData.Add(table);
        });
        Assert.Equal("", Take());
        Frame();
        Assert.Equal("12|달토끼|Lv.{0} {1}|12/달토끼|<달토끼>|Lv.12 달토끼", Take());
        Set("User/LV", 13L);
        Assert.Equal("13|13/달토끼|Lv.13 달토끼", Take());
        Assert.Equal(13L, data.GetData(0));
        data.Object.Active = false;
        Set("User/LV", 14L);
        Assert.Equal("", Take());
        data.Object.Active = true;
        Assert.StartsWith("14|", Take());
        data.Object.DestroyNow();
        Set("User/LV", 15L);
        Assert.Equal("", Take());
    }

    [Fact]
    public void A_row_follows_its_name()
    {
        DataSerialize data = new SceneObject("베기").Add<DataSerialize>(d =>
        {
            d.flag = SerializeFlag.데이터_변경감지;
            d.data.Add(Entry("User/스킬/{Name}/LV"));
        });
        Frame();
        data.Restart("찌르기");
        Assert.Equal("2|5", Take());
        Set("User/스킬/베기/LV", 3L);
        Assert.Equal("", Take());
        Set("User/스킬/찌르기/LV", 6L);
        Assert.Equal("6", Take());
    }

    [Fact]
    public void Texts_follow_the_language()
    {
        Setup setup = new() { Languages = [new("ko", ""), new("en", "")], CurrentISO = "ko" };
        setup.Initialize();
        SceneObject row = new("row");
        row.Add<DataSerialize>(d =>
        {
            d.flag = SerializeFlag.언어_변경감지;
            d.data.Add(Entry("String/레벨"));
        });
        Frame();
        Table.DataSet(Data.Root, "Level", 0, "String", "레벨");
        setup.CurrentISO = "en";
        Assert.Equal("Lv.{0} {1}|Level", Take());
        row.Active = false;
        setup.CurrentISO = "ko";
        Assert.Equal("", Take());
    }
}
