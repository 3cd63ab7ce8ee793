using System.Linq.Expressions;
using static Brix.DataExpression;

namespace Brix;

/// <summary>
/// Runs a formula for the kinds of value it was made for; false when the caller's values are of other kinds.
/// </summary>
internal delegate bool FormulaCode<T>(Func<string, object?, object?> parameters, out T value);

/// <summary>
/// Turns a formula into code for the kinds its parameters have right now, so that numbers stay unboxed between
/// the operators. It knows int, long, float and double. All values are read and checked first: after a draw
/// the code runs to its end.
/// </summary>
internal sealed partial class FormulaCompiler
{
    /// <summary>Macros are written out where they stand, so a short formula can be a long way to go.</summary>
    private const int MaxSize = 1000;

    private static readonly Type[] kinds = [typeof(int), typeof(long), typeof(float), typeof(double)];

    private readonly Func<string, object?, object?> sample;
    private readonly ParameterExpression parameters =
        Expression.Parameter(typeof(Func<string, object?, object?>), "parameters");
    private readonly LabelTarget exit = Expression.Label(typeof(bool));
    private readonly List<ParameterExpression> locals = [];
    private readonly List<Expression> reads = [];
    private readonly Dictionary<string, Expression> values = [];
    private bool draws;
    private int size;

    private FormulaCompiler(Func<string, object?, object?> sample) => this.sample = sample;

    /// <summary>The code, or none when the result's kind can't be told from the parameters' kinds.</summary>
    public static FormulaCode<T>? Compile<T>(DataExpression formula, Func<string, object?, object?> sample)
    {
        var compiler = new FormulaCompiler(sample);
        if (compiler.Emit(formula) is not { } result) return null;

        ParameterExpression value = Expression.Parameter(typeof(T).MakeByRefType(), "value");
        BlockExpression body = Expression.Block(compiler.locals,
        [
            Expression.Assign(value, Expression.Default(typeof(T))),
            .. compiler.reads,
            Expression.Assign(value, Expression.Convert(result, typeof(T))),
            Expression.Label(compiler.exit, Expression.Constant(true)),
        ]);
        return Expression.Lambda<FormulaCode<T>>(body, compiler.parameters, value).Compile();
    }

    /// <summary>
    /// Gets what making code needs off the disk, so that the first formula of a fight doesn't have to.
    /// </summary>
    public static void Prepare() =>
        Task.Run(() => Compile<double>(DataExpression.Compile("a:(a + Max(a, 1)) / Role(0, a, a)", _ => null), (_, _) =>
            1L));

    private Expression? Emit(DataExpression? node) => ++size > MaxSize ? null : node switch
    {
        Constant { Value: var value } when kinds.Contains(value.GetType()) => Expression.Constant(value),
        Parameter parameter => Read(parameter),
        DataArray array => Read(array),
        Operation operation => Emit(operation),
        Function function => Emit(function.Name, function.Arguments),
        CastConstant cast => Emit(cast.Child),
        Cast { Type: INumerics.Type.Long } cast when Emit(cast.Child) is { } child => Truncate(child, typeof(long)),
        Cast { Type: INumerics.Type.Double } cast when Emit(cast.Child) is { } child => Widen(child, typeof(double)),
        Negate negate when Emit(negate.Expression) is { } value => Expression.Negate(value),
        Formula formula => Emit(formula.Root),
        _ => null,
    };

    private Expression? Emit(Operation operation)
    {
        Expression? a = operation.Left is null ? Expression.Constant(0) : Emit(operation.Left);
        Expression? b = Emit(operation.Right);
        if (a is null || b is null) return null;
        if (operation.Sign == ':' && !IsReal(a) && IsReal(b))
            return Call(typeof(INumerics), nameof(INumerics.PercentOf), a,
                Call(typeof(INumerics), nameof(INumerics.Scale), b));

        Promote(ref a, ref b);
        return operation.Sign switch
        {
            '+' => Expression.Add(a, b),
            '-' => Expression.Subtract(a, b),
            '*' or ':' => Expression.Multiply(a, b),
            '/' => IsReal(a) ? Expression.Divide(a, b) : Call(WholeKind(a), nameof(LongKind.Divide), a, b),
            _ => IsReal(a) ? Expression.Modulo(a, b) : Call(WholeKind(a), nameof(LongKind.Remainder), a, b),
        };
    }

    private Expression? Emit(string function, Arguments arguments)
    {
        draws |= function is "Role" or "Random" or "Random01";
        if (function == "Role") return Role(arguments);

        var a = new Expression[arguments.Count];
        for (int i = 0; i < a.Length; i++)
        {
            if (Emit(arguments.Find(i)) is not { } value) return null;
            a[i] = value;
        }
        switch (function, a.Length)
        {
            case ("Max" or "Min", 2):
                Promote(ref a[0], ref a[1]);
                return Call(typeof(Math), function, a);
            case ("Clamp01", 1):
                return Call(typeof(Math), nameof(Math.Clamp), a[0],
                    Widen(Expression.Constant(0), a[0].Type), Widen(Expression.Constant(1), a[0].Type));
            case ("Floor" or "Truncate", 1):
                return IsReal(a[0]) ? Call(typeof(Math), function, Widen(a[0], typeof(double))) : a[0];
            case ("Step", 2):
                Promote(ref a[0], ref a[1]);
                return Expression.Condition(
                    Expression.LessThan(a[0], a[1]), Expression.Constant(1), Expression.Constant(0));
            case ("Random01", 0):
                return Call(
                    typeof(SharedRandom), nameof(SharedRandom.Range), Expression.Constant(0f), Expression.Constant(1f));
            case ("Random", 2):
                return Call(typeof(SharedRandom), nameof(SharedRandom.Range),
                    Widen(a[0], typeof(float)), Widen(a[1], typeof(float)));
            default:
                return null;
        }
    }

    private ConditionalExpression? Role(Arguments arguments)
    {
        if (arguments.Count < 3 || Emit(arguments.Find(0)) is not { } chance
            || Emit(arguments.Find(1)) is not { } then ||
            Emit(arguments.Find(2)) is not { } otherwise || then.Type != otherwise.Type) return null;
        var name = Expression.Constant(arguments.NameAt(3), typeof(string));
        return Expression.Condition(
            Call(typeof(DataExpression), nameof(Hits), Widen(chance, typeof(float)), name), then, otherwise);
    }
}
