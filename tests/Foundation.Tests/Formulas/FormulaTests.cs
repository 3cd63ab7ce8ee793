/*
 * Compiles formula texts with DataExpression, evaluates them against one fixed set of values and
 * compares kind and value with what is expected. A formula that is evaluated often turns from a
 * tree into code, so the tests ask the same DataExpression hundreds of times and want the late
 * answers to match the early ones. Values supplies the variables at evaluation, Macros the named
 * sub-formulas at compilation. Tests that draw random numbers seed SharedRandom first, because its
 * sequence is shared and has to repeat. The rest pins down the error texts, the limits on length
 * and depth, the parameter list and the announcement of draws.
 */
using System.Globalization;

namespace Brix.Tests;

public class FormulaTests : DataRootTest
{
    /// <summary>
    /// Holds a value of each kind a formula may meet, plus names with a slash, a dot or Korean
    /// letters. The entry "Int128" shows that this word is no cast: "(Int128)x" reads the variable
    /// and gives 4.
    /// </summary>
    private static readonly Dictionary<string, object?> s_values = new()
    {
        ["a"] = 10,
        ["b"] = 3L,
        ["x"] = 7.5,
        ["f"] = 0.5f,
        ["gold"] = 1_000_000_000_000L,
        ["huge"] = (Int128)1 << 100,
        ["User/Gold"] = 50L,
        ["현재.피해"] = 1.5,
        ["text"] = "12",
        ["Int128"] = 4L,
        ["L"] = new ListObject([1L, 2.5, 3L]),
        ["empty"] = new ListObject(),
        ["curve"] = new DataCurve(new ListObject([0, new ListObject([0, 0]), new ListObject([10, 100])])),
    };

    /// <summary>
    /// An unknown name gives back the default that the formula passed in, which is how "nothing"
    /// counts as zero in a sum.
    /// </summary>
    private static object? Values(string name, object? def) => s_values.GetValueOrDefault(name, def);

    /// <summary>
    /// The macro "&gt;=" stands for the selector index 3, so Clip1(x, &gt;=, 7.5) can be written
    /// with the sign itself. "twice" is compiled without macros of its own, and its "a" is looked
    /// up only at evaluation: 10 * 2 = 20.
    /// </summary>
    private static DataExpression? Macros(string name) => name switch
    {
        ">=" => DataExpression.MakeConstant(3),
        "twice" => DataExpression.Compile("a * 2", _ => null),
        _ => null,
    };

    /// <summary>
    /// Puts the type name before the value, so that a long 7 and a double 7 differ, and fixes the
    /// culture so that 3.5 has a point on every machine.
    /// </summary>
    private static string Show(object? value) =>
        string.Create(CultureInfo.InvariantCulture, $"{value?.GetType().Name ?? "none"} {value}");

    /// <summary>Asked often, a formula turns into code: the answer must stay the same, kind included.</summary>
    [Theory]
    [InlineData("2+3*4", "Int64 14")]
    [InlineData("2*3+4", "Int64 10")]
    [InlineData("7/2", "Int64 3")]
    [InlineData("7.0/2", "Double 3.5")]
    [InlineData("7%4 + 7/0 + 7%0", "Int64 10")]
    [InlineData("10-4-3", "Int64 3")]
    [InlineData("100:0.15", "Int64 15")]
    [InlineData("gold:x", "Int64 7500000000000")]
    [InlineData("a:x + x:2", "Double 90")]
    [InlineData("-5+2", "Int64 -3")]
    [InlineData("-(a+b)*2", "Int64 -26")]
    [InlineData("a*-b", "Int64 -30")]
    [InlineData("a*+b", "Int64 30")]
    [InlineData("1 + a*-b - 1", "Int64 -30")]
    [InlineData("a*-(b+x)", "Double -105")]
    [InlineData("a*-Max(b, 5)", "Int64 -50")]
    [InlineData("a b", "Int32 10")]
    [InlineData("a, b", "Int32 0")]
    [InlineData("text", "String 12")]
    [InlineData("text + 1", "Int64 1")]
    [InlineData("huge - huge + 1", "Int128 1")]
    [InlineData("(Long)2.9", "Int64 2")]
    [InlineData("(Long)(x * 10) + 1", "Int64 76")]
    [InlineData("(double) b", "Double 3")]
    [InlineData("(Double)a/b*b", "Double 10")]
    [InlineData("(Int128)x", "Int64 4")]
    [InlineData("(Constant)x", "Double 7.5")]
    [InlineData("INFINITY", "Double Infinity")]
    [InlineData("-Infinity", "Double -Infinity")]
    [InlineData("\"User/Gold\"*2", "Int64 100")]
    [InlineData("a:현재.피해", "Int32 15")]
    [InlineData("nothing + twice", "Int64 20")]
    [InlineData("Max(a, Min(b, 4))", "Int64 10")]
    [InlineData("Clamp(x, 1, 5) + Clamp01(f) + Clamp01(a)", "Double 6.5")]
    [InlineData("Round(x + 0.04, 1) + Floor(x) + Truncate(0 - x) + Floor(a)", "Double 17.5")]
    [InlineData("Lerp(a, 20, f) + Step(a, b) + Step(b, a)", "Int64 16")]
    [InlineData("L[5]", "Int64 3")]
    [InlineData("L[-1] + 1", "Int64 2")]
    [InlineData("a + b * L [1]", "Double 17.5")]
    [InlineData("L[0:5] + curve[b + 1]:0.5", "Int64 21")]
    [InlineData("empty[0]", "Int32 0")]
    [InlineData("a[0]", "Int32 0")]
    [InlineData("Clip0(x, 2, 10)", "Int32 0")]
    [InlineData("Clip0(x, 2, 5)", "Double 7.5")]
    [InlineData("Clip1(x, >=, 7.5)", "Double 7.5")]
    [InlineData("Clip1(x, >=, 8)", "Int32 1")]
    [InlineData("Role(0, a, b)", "Int64 3")]
    [InlineData("Role(1, a, 1/nothing, 치명타):x", "Int32 75")]
    [InlineData("Role(1, b, 1, 치명타) + Random(2, 2)", "Single 5")]
    [InlineData("Random01() * 0", "Single 0")]
    [InlineData("Random01 * 0 + 1", "Single 1")]
    [InlineData("((a + b)", "Int64 13")]
    [InlineData("Max(a,b,)", "Int64 10")]
    public void Formulas_keep_their_value_when_they_turn_into_code(string text, string expected)
    {
        // Some cases worth tracing: "7%4 + 7/0 + 7%0" is 3 + 0 + 7, as a whole number divided by
        // zero gives 0 and leaves itself as the rest. "a:x + x:2" is 75 + 15, since ":" multiplies
        // and keeps the left kind. List indexes stop at the ends: L[5] is 3 and L[-1] is 1. In
        // "L[0:5] + curve[b + 1]:0.5" the curve gives 40 at level 4, so the sum is 1 + 20.
        DataExpression formula = DataExpression.Compile(text, Macros);
        // Each answer is checked, those of the tree as well as those of the code. The count must
        // stay above the number of calls after which a formula turns into code.
        for (int i = 0; i < 600; i++) Assert.Equal(expected, Show(formula.Evaluation(Values)));
    }

    /// <summary>
    /// These texts already fail in Compile. The message is compared whole: prefix, reason and, in
    /// most cases, the text itself. 9223372036854775808 is long.MaxValue + 1, the first whole
    /// number that no longer fits.
    /// </summary>
    [Theory]
    [InlineData("", "문법오류:the formula is empty: ")]
    [InlineData("a**b", "문법오류:Brix.DataExpression+Text")]
    [InlineData("1 + a*/b", "문법오류:Brix.DataExpression+Text")]
    [InlineData("\"User/Gold * 2", "문법오류:a quoted name has no closing quote: \"User/Gold * 2")]
    [InlineData("9223372036854775808", "문법오류:9223372036854775808 is too large: 9223372036854775808")]
    [InlineData("a + [1]", "문법오류:only a name can stand before \"[\": a + [1]")]
    [InlineData("(a)[1]", "문법오류:only a name can stand before \"[\": (a)[1]")]
    [InlineData("(Long)", "문법오류:a value is missing at the end: (Long)")]
    public void What_is_no_formula_says_why(string text, string message) =>
        Assert.Equal(message, Assert.Throws<FormatException>(() => DataExpression.Compile(text, Macros)).Message);

    [Fact]
    public void Length_and_depth_have_their_limits()
    {
        // 2048 ones and 2047 plus signs make 4095 characters, just within the limit of 4096; two
        // more cross it. A long chain of sums does not count as nesting.
        string sum = string.Join('+', Enumerable.Repeat("1", 2048));
        DataExpression formula = DataExpression.Compile(sum, Macros);
        for (int i = 0; i < 300; i++) Assert.Equal(2048L, formula.Evaluation(Values));

        // The message repeats the long text, so the callers compare only its start.
        static string Fault(string text) =>
            Assert.Throws<FormatException>(() => DataExpression.Compile(text, Macros)).Message;
        Assert.StartsWith("문법오류:longer than 4096 characters: 1+1+", Fault(sum + "++"));
        Assert.StartsWith("문법오류:nested deeper than 64: ((((", Fault(new string('(', 70) + "1"));
        // With 4003 characters this stays below the length limit, so the depth limit must answer:
        // each sign nests one level.
        Assert.StartsWith("문법오류:nested deeper than 64: 1*--", Fault("1*" + new string('-', 4000) + "1"));
    }

    [Theory]
    [InlineData("a +", "The formula has no value after \"+\".")]
    [InlineData("Max(a)", "Max has no argument 2.")]
    [InlineData("Max(,a)", "Max has no argument 1.")]
    [InlineData("Clamp01(a", "Clamp01 has no argument 1.")]
    public void Missing_values_fail_when_they_are_needed(string text, string message)
    {
        // Compiling stands outside the Throws, because these texts must compile; only the
        // evaluation may fail.
        DataExpression formula = DataExpression.Compile(text, Macros);
        Assert.Equal(message, Assert.Throws<InvalidOperationException>(() => formula.Evaluation(Values)).Message);
    }

    [Fact]
    public void Parameters_are_named_in_the_order_of_the_text()
    {
        var names = new Queue<string>();
        // "b" is left out as the name before a bracket and "c" because of its (Constant) cast. The
        // second "a" is kept, the macro appears under its own name "twice", and the name of the
        // draw comes last.
        DataExpression.Compile("a + b[i] * (Constant)c - Role(twice, a, -(d), drop)", Macros).GetParameters(names);
        Assert.Equal(["a", "i", "twice", "a", "d", "drop"], names);
    }

    [Fact]
    public void Named_draws_are_announced_before_and_after_a_formula_turns_into_code()
    {
        int hits = 0, draws = 0, tens = 0;
        void Count(string name, bool hit)
        {
            Assert.Equal("drop", name);
            draws++;
            if (hit) hits++;
        }

        // With a fixed seed the number of hits is the same on each run, so the range below cannot
        // fail by chance.
        SharedRandom.Seed(1);
        DataExpression formula = DataExpression.Compile("Role(0.3, 10, 20, drop)", Macros);
        DataExpression.onRoleResult += Count;
        for (int i = 0; i < 10_000; i++)
            if (formula.Evaluation(Values) is 10L) tens++;
        // The event is static: a handler left behind would also see the draws of later tests and
        // fail on their names.
        DataExpression.onRoleResult -= Count;

        // One announcement per evaluation, and a hit exactly when the first value, 10, was chosen.
        // A chance of 0.3 makes about 3000 hits in 10,000 draws.
        Assert.Equal(10_000, draws);
        Assert.Equal(hits, tens);
        Assert.InRange(hits, 2_800, 3_200);
    }

    [Fact]
    public void Code_gives_way_when_the_kinds_of_the_values_change()
    {
        object? value = 7L;
        DataExpression formula = DataExpression.Compile("v / 2 + Role(1, v, v)", Macros);
        // One formula lives through all these kinds and ends with the first again, so code made
        // for one kind must not answer for another. For 7L the result is 3 + 7 = 10, for 7.0 it is
        // 3.5 + 7 = 10.5.
        foreach (object? next in new object?[] { 7L, 7.0, null, "7", 7, (Int128)7, 7f, 7L })
        {
            value = next;
            // A fresh formula asked just once gives the tree's answer to compare with.
            string expected = Show(DataExpression.Compile("v / 2 + Role(1, v, v)", Macros).Evaluation((_, _) => value));
            for (int i = 0; i < 300; i++) Assert.Equal(expected, Show(formula.Evaluation((_, _) => value)));
        }
    }

    /// <summary>
    /// Random formulas over all kinds of value, draws included: the code must answer as the tree did.
    /// </summary>
    [Fact]
    public void Code_and_tree_agree()
    {
        string[] operands =
            ["a", "b", "x", "f", "nothing", "twice", "text", "3", "0", "0.25", "L[a]", "curve[b]", "Random01()"];
        // Surplus arguments are ignored by string.Format, so a shape may use one, two or three of
        // them.
        string[] shapes =
        [
            "{0} + {1}", "{0} - {1} * {2}", "({0} + {1}) / {2}", "{0} % ({1})",
            "({0}):({1})", "{0} * -{1}", "(Long)({0}) + {1}", "(Double)({0})",
            "Max({0}, {1})", "Min({0}, {1})", "Clamp01({0})", "Floor({0})", "Truncate({0})",
            "Step({0}, {1})", "Random({0}, {1})", "Role({0}, {1}, {2}, name)",
        ];
        var random = new Random(7);
        // Goes at most three levels deep and stops early in one of four cases. Adding an operand
        // or a shape changes which formulas the seed produces.
        string Any(int depth) => depth == 0 || random.Next(4) == 0
            ? operands[random.Next(operands.Length)]
            : string.Format(shapes[random.Next(shapes.Length)], Any(depth - 1), Any(depth - 1), Any(depth - 1));

        for (int round = 0; round < 500; round++)
        {
            string text = Any(3);
            DataExpression formula = DataExpression.Compile(text, Macros);
            // Seeded before the tree's answer and again before the last one, since the 256 calls
            // between them use up draws.
            SharedRandom.Seed(round);
            string tree = Show(formula.Evaluation(Values));
            for (int i = 0; i < 256; i++) formula.Evaluation(Values);
            SharedRandom.Seed(round);
            // The text is part of the comparison so that a failure shows which formula broke.
            Assert.Equal((text, tree), (text, Show(formula.Evaluation(Values))));
        }
    }
}
