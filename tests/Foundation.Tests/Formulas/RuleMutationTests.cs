/*
 * Feeds damaged formulas, rule texts and rule bytes to the parsers and then uses whatever they
 * accept. Mutation.Damage calls back with each damaged input; the callbacks let only the listed
 * kinds of failure pass.
 */
namespace Brix.Tests;

/// <summary>
/// Formulas, conditions, curves and their codecs against damaged data.
/// Named formulas are left out: each would stay in the macro table for the rest of the run.
/// </summary>
public class RuleMutationTests : DataRootTest
{
    /// <summary>
    /// Signs that mean something to the parsers, handed to Mutation.Damage along with the samples.
    /// </summary>
    private const string Joints = " +-*/%:()[],\"'.0123456789=!<>∋$@#&가a\0";

    private static readonly string[] formulas =
    [
        "#생명력 - Role(치명타확률, 공격력:(치명타피해 * 현재스킬.피해), 공격력:현재스킬.피해, 치명타):(100.0 / (100.0 + #방어력))",
        "Clamp(a, 0, Max(b, -2.5)) + \"User/Gold\" * (Double)L[(Long)x + 1] % 7 - Clip1(x, 3, Infinity)",
        "((((1+2)*3)-(Constant)a)/-b):0.15",
    ];

    private static readonly string[] rules =
    [
        "\"$@:[0,[1,100,0.0,30.0],[10,1000],[2000000000,5]]\"",
        "\"$&:User/LV >= 'a b' c\"",
        "\"$&:User/오픈.count ! Exist\"",
    ];

    [Fact]
    public void Formulas() => Mutation.Damage(formulas, Joints, text =>
    {
        DataExpression formula;
        try
        {
            formula = DataExpression.Compile(text, _ => null);
        }
        catch (FormatException e) when (e.Message.StartsWith("문법오류:", StringComparison.Ordinal))
        {
            return;
        }
        // Whatever compiled must be able to list its parameters; no exception is caught here.
        formula.GetParameters(new Queue<string>());
        try
        {
            // The length of the name serves as its value, so "a" is 1 and each name keeps its
            // number within a formula.
            formula.Evaluation((name, _) => (long)name.Length);
        }
        catch (Exception e) when (e is InvalidOperationException or ArgumentException or IndexOutOfRangeException)
        {
            // A value is missing, limits are crossed or a comparison has no such number.
        }
    });

    /// <summary>
    /// The callback catches nothing, so what the reader throws reaches Mutation.Damage.
    /// </summary>
    [Fact]
    public void Typed_strings() =>
        Mutation.Damage(rules, Joints, text => Use(Json.ToJsonObject(text, TextOrigin.Tables)));

    [Fact]
    public void Binary_rules()
    {
        using var stream = new MemoryStream();
        using (var writer = new BinaryWriter(stream))
            Bson.Save(writer, new ListObject(rules.Select(rule => Json.ToJsonObject(rule, TextOrigin.Tables))));
        Mutation.Damage([stream.ToArray()], bytes =>
        {
            // Damaged bytes may load as something other than a list; then there is nothing to use.
            if (Bson.Load(new BinaryReader(new MemoryStream(bytes))) is ListObject list)
                foreach (object? rule in list) Use(rule);
        });
    }

    /// <summary>
    /// Reading the results is the test: neither a condition nor a curve may throw, even at the
    /// lowest and highest int level.
    /// </summary>
    private static void Use(object? rule)
    {
        if (rule is DataCondition condition) _ = condition.True;
        if (rule is not DataCurve curve) return;
        Assert.InRange(curve.Count, 0, int.MaxValue);
        foreach (int level in new[] { int.MinValue, 0, 5, int.MaxValue }) _ = curve[level];
    }
}
