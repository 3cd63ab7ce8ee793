/*
 * Follows formulas such as "atk = lv * 2" from text to stored results: DataOperation parses one,
 * DataOperations evaluates several and stores each under its name, and a detector makes them run
 * again when a value they read changes. The remaining tests pin the percent texts and small
 * helpers of MiniMath.
 */
using static Brix.Tests.Trees;

namespace Brix.Tests;

public class DataOperationTests : DataRootTest
{
    /// <summary>
    /// A reader that knows no name, so a formula gets the default for whatever it looks up.
    /// </summary>
    private static object? None(string name, object? def) => def;

    [Theory]
    [InlineData("atk = lv * 2", "atk = lv * 2")]
    [InlineData("atk", "atk = 0")]
    [InlineData("atk = ", "atk = 0")]
    public void Operations_are_read_from_text(string text, string expected) =>
        Assert.Equal(expected, DataOperation.Parse(text).ToString());

    /// <summary>
    /// As the reader finds nothing, 매크로b can only be 2 if the formula of 매크로a was taken into it. A
    /// name that begins with # is not taken in this way: c reads it as 0 and becomes 1. Parsing
    /// 매크로a anew afterwards does not alter 매크로b.
    /// </summary>
    [Fact]
    public void Earlier_operations_are_macros_of_later_ones()
    {
        DataOperation[] operations =
        [
            DataOperation.Parse("매크로a = 1"),
            DataOperation.Parse("매크로b = 매크로a + 1"),
            DataOperation.Parse("#숨김 = 5"),
            DataOperation.Parse("c = #숨김 + 1"),
        ];
        DataOperation.Parse("매크로a = 100");
        DictionaryObject result = [];
        new DataOperations(None, result, operations).Evaluation();
        Assert.Equal("{매크로a:1L,매크로b:2L,#숨김:5L,c:1L}", Show(result));
    }

    [Fact]
    public void Results_are_stored_at_their_paths()
    {
        DictionaryObject result = Dic(("plain", 1));
        DataOperations.SetData(result, "x.y", 1);
        DataOperations.SetData(result, ".User.이름", 2);
        // A leading dot in the path above leads to the data root instead of the result. Here plain
        // holds a number, which can have no child, so the write is dropped.
        DataOperations.SetData(result, "plain.y", 3);
        Assert.Equal("{plain:1,x:{y:1}}", Show(result));
        Assert.Equal("{User:{이름:2}}", Show(Data.Root));
    }

    [Fact]
    public void Changes_run_through_the_operations_that_read_them()
    {
        var values = Dic(("lv", 1L), ("other", 1L));
        var detect = new Detector();
        // Reads from the same dictionary the results go to, so that 힘 sees the 공 just computed.
        object? Read(string name, object? def) => values.ConvertValue(name, def);
        new DataOperations(Read, values,
            [DataOperation.Parse("공 = lv * 2"), DataOperation.Parse("힘 = 공 + 1"), DataOperation.Parse("딴 = other")])
            .Evaluation(detect);

        values["lv"] = 10L;
        // The plain write above announces nothing, so the test does. That computes 공 = 20, whose
        // own announcement computes 힘 = 21; 딴 does not read lv and stays out.
        detect.UpdatedEvent("lv");
        Assert.Equal("{lv:10L,other:1L,공:20L,힘:21L,딴:1L}", Show(values));
        Assert.Equal(["lv", "공", "힘"], detect.Announced);
    }

    /// <summary>
    /// With decimals the percentage is rounded and loses its trailing zeros: 12.996 becomes 13.00
    /// and then 13%. With none it is cut off: 0.29 * 100 is slightly below 29 as a double and gives
    /// 28%.
    /// </summary>
    [Theory]
    [InlineData(0.125, 2, "12.5%")]
    [InlineData(0.1, 2, "10%")]
    [InlineData(0.12996, 2, "13%")]
    [InlineData(0.5, 0, "50%")]
    [InlineData(0.29, 0, "28%")]
    [InlineData(-0.005, 2, "-0.5%")]
    [InlineData(-0.1205, 2, "-12.05%")]
    [InlineData(1.00001, 10, "100.001%")]
    public void Percent_texts(double ratio, int decimals, string expected) =>
        Assert.Equal(expected, MiniMath.ToPercentString(ratio, decimals));

    [Fact]
    public void Small_helpers()
    {
        // Widened to a double, .3f is about 0.300000012, and the surplus must not show even with
        // ten decimals.
        Assert.Equal(["12.5%", "30%", "0.07%"],
            new[] { .125f, .3f, .0007f }.Select(ratio => MiniMath.ToPercentString(ratio, 10)));
        // The upper bound is excluded: 5 wraps to 0, and -1 to 4.
        Assert.Equal([4, 0, 3], new[] { -1, 5, 3 }.Select(v => MiniMath.Repeat(v, 0, 5)));
        Assert.Equal(",a,,1", MiniMath.CombineToString(List(null, "a", null, 1), ','));
        Assert.Equal("", MiniMath.CombineToString(List(), ','));
    }

    private sealed class Detector : IDataDetect
    {
        private readonly Dictionary<string, Action<object?>?> map = [];

        public List<string> Announced { get; } = [];

        public void AddUpdateEvent(string parameter, Action<object?> onUpdate) =>
            IDataDetect.AddUpdateEvent(map, parameter, onUpdate);
        public void RemoveUpdateEvent(string parameter, Action<object?> onUpdate) =>
            IDataDetect.RemoveUpdateEvent(map, parameter, onUpdate);

        /// <summary>
        /// Notes the name before calling the listeners, so Announced keeps the order of the chain.
        /// Listeners get null and have to read the new value themselves.
        /// </summary>
        public void UpdatedEvent(string parameter)
        {
            Announced.Add(parameter);
            map.GetValueOrDefault(parameter)?.Invoke(null);
        }
    }
}
