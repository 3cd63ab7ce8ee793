using System.Linq.Expressions;
using static Brix.DataExpression;

namespace Brix;

internal sealed partial class FormulaCompiler
{
    /// <summary>Reads a parameter in the kind it has in the sample; without a value its macro stands in.</summary>
    private Expression? Read(Parameter parameter)
    {
        if (values.TryGetValue(parameter.Name, out Expression? known)) return known;
        object? value = sample(parameter.Name, null);
        ParameterExpression raw = Local(typeof(object), Resolve(parameter.Name));
        if (value is IComparable)
        {
            Expression? result = Unbox(raw, value);
            if (result is not null) values[parameter.Name] = result;
            return result;
        }
        LeaveUnless(Expression.Not(Expression.TypeIs(raw, typeof(IComparable))));
        return parameter.Macro is null ? Expression.Constant(0) : Emit(parameter.Macro);
    }

    /// <summary>
    /// Reads a list element in the kind it has in the sample; not after a draw, when it is too late to leave.
    /// </summary>
    private Expression? Read(DataArray array)
    {
        if (Emit(array.Child) is not { } index || draws) return null;
        MethodCallExpression element =
            Call(typeof(DataArray), nameof(DataArray.Element), Resolve(array.Name), Truncate(index, typeof(int)));
        return Unbox(Local(typeof(object), element), array.Evaluation(sample));
    }

    private InvocationExpression Resolve(string name) =>
        Expression.Invoke(parameters, Expression.Constant(name), Expression.Constant(null));

    private ParameterExpression? Unbox(ParameterExpression raw, object? value)
    {
        if (value is null || !kinds.Contains(value.GetType())) return null;
        LeaveUnless(Expression.TypeEqual(raw, value.GetType()));
        return Local(value.GetType(), Expression.Unbox(raw, value.GetType()));
    }

    private ParameterExpression Local(Type type, Expression value)
    {
        ParameterExpression local = Expression.Variable(type);
        locals.Add(local);
        reads.Add(Expression.Assign(local, value));
        return local;
    }

    private void LeaveUnless(Expression test) =>
        reads.Add(Expression.IfThen(Expression.Not(test), Expression.Return(exit, Expression.Constant(false))));

    private static bool IsReal(Expression value) => value.Type == typeof(double) || value.Type == typeof(float);

    private static Type WholeKind(Expression value) => value.Type == typeof(long) ? typeof(LongKind) : typeof(IntKind);

    /// <summary>Both in the wider of their kinds.</summary>
    private static void Promote(ref Expression a, ref Expression b)
    {
        Type kind = Array.IndexOf(kinds, a.Type) > Array.IndexOf(kinds, b.Type) ? a.Type : b.Type;
        a = Widen(a, kind);
        b = Widen(b, kind);
    }

    private static Expression Widen(Expression value, Type kind) =>
        value.Type == kind ? value : Expression.Convert(value, kind);

    private static Expression Truncate(Expression value, Type kind) =>
        IsReal(value)
            ? Call(typeof(INumerics), kind == typeof(long) ? "ToLong" : "ToInt", Widen(value, typeof(double)))
            : Widen(value, kind);

    private static MethodCallExpression Call(Type type, string method, params Expression[] arguments) =>
        Expression.Call(type, method, null, arguments);
}
