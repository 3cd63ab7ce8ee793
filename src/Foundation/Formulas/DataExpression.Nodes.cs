using System.Collections;

namespace Brix;

public partial interface DataExpression
{
    internal sealed class Constant(IComparable value) : DataExpression
    {
        public IComparable Value => value;
        public bool IsConstant => true;
        public IComparable? Evaluation(Func<string, object?, object?> parameters) => value;
    }

    /// <summary>A value of the caller's; the macro answers when the caller has none.</summary>
    internal sealed class Parameter(string name) : DataExpression
    {
        public string Name => name;
        public DataExpression? Macro { get; private set; }

        public IComparable? Evaluation(Func<string, object?, object?> parameters) =>
            parameters(name, null) as IComparable ?? (Macro is null ? Boxed.Zero : Macro.Evaluation(parameters));

        public DataExpression Optimization(Func<string, DataExpression?> macros)
        {
            if (name.Equals("Infinity", StringComparison.OrdinalIgnoreCase))
                return new Constant(double.PositiveInfinity);
            Macro = macros(name);
            return this;
        }

        public void GetParameters(Queue<string> names) => names.Enqueue(name);
    }

    /// <summary>A binary operator. A formula that begins with a sign has no left operand: it counts as 0.</summary>
    internal sealed class Operation(char sign, DataExpression? left) : DataExpression
    {
        public char Sign => sign;
        public DataExpression? Left { get; private set; } = left;
        public DataExpression? Right { get; set; }

        public static int Order(char sign) => sign is '+' or '-' ? 1 : 2;

        public bool TrySetRight(DataExpression node)
        {
            if (Right is not null) return Right.TrySetRight(node) || Left is not null && Left.TrySetRight(node);
            Right = node;
            return true;
        }

        public IComparable? Evaluation(Func<string, object?, object?> parameters)
        {
            IComparable? a = Left is null ? Boxed.Zero : Left.Evaluation(parameters);
            if (Right is null) throw new InvalidOperationException($"The formula has no value after \"{sign}\".");
            IComparable? b = Right.Evaluation(parameters);
            return sign switch
            {
                '+' => INumerics.Add(a, b),
                '-' => INumerics.Subtract(a, b),
                '*' => INumerics.Multiple(a, b),
                '/' => INumerics.Divide(a, b),
                '%' => INumerics.Remainder(a, b),
                _ => INumerics.Percent(a, b),
            };
        }

        public DataExpression Optimization(Func<string, DataExpression?> macros)
        {
            Left = Left?.Optimization(macros);
            Right = Right?.Optimization(macros);
            return this;
        }

        public void GetParameters(Queue<string> names)
        {
            Left?.GetParameters(names);
            Right?.GetParameters(names);
        }
    }

    internal sealed class Parenthese(DataExpression child) : DataExpression
    {
        public IComparable? Evaluation(Func<string, object?, object?> parameters) => child.Evaluation(parameters);
        public DataExpression Optimization(Func<string, DataExpression?> macros) => child.Optimization(macros);
        public void GetParameters(Queue<string> names) => child.GetParameters(names);
    }

    /// <summary>An element of a list parameter; an index outside it gives the nearest element.</summary>
    internal sealed class DataArray(string leftName, DataExpression child) : DataExpression
    {
        public string Name => leftName;
        public DataExpression Child { get; private set; } = child;

        public IComparable? Evaluation(Func<string, object?, object?> parameters)
        {
            object? list = parameters(leftName, null);
            return Element(list, INumerics.ToInt(Child.Evaluation(parameters), 0));
        }

        public static IComparable? Element(object? list, int index) =>
            list is IList { Count: > 0 and var count } values
                ? values[Math.Clamp(index, 0, count - 1)] as IComparable
                : Boxed.Zero;

        public DataExpression Optimization(Func<string, DataExpression?> macros)
        {
            Child = Child.Optimization(macros);
            return this;
        }

        public void GetParameters(Queue<string> names) => Child.GetParameters(names);
    }

    internal sealed class Cast(DataExpression child, INumerics.Type type) : DataExpression
    {
        public DataExpression Child { get; private set; } = child;
        public INumerics.Type Type => type;

        public IComparable? Evaluation(Func<string, object?, object?> parameters) =>
            INumerics.Cast(Child.Evaluation(parameters), type);

        public DataExpression Optimization(Func<string, DataExpression?> macros)
        {
            Child = Child.Optimization(macros);
            return this;
        }

        public void GetParameters(Queue<string> names) => Child.GetParameters(names);
    }

    /// <summary>Marks a value that is read but not watched: its parameters stay unnamed.</summary>
    internal sealed class CastConstant(DataExpression child) : DataExpression
    {
        public DataExpression Child { get; private set; } = child;

        public IComparable? Evaluation(Func<string, object?, object?> parameters) => Child.Evaluation(parameters);

        public DataExpression Optimization(Func<string, DataExpression?> macros)
        {
            Child = Child.Optimization(macros);
            return this;
        }
    }

    internal sealed class Negate(DataExpression expression) : DataExpression
    {
        public DataExpression Expression { get; private set; } = expression;

        public IComparable? Evaluation(Func<string, object?, object?> parameters) =>
            INumerics.Negate(Expression.Evaluation(parameters));

        public DataExpression Optimization(Func<string, DataExpression?> macros)
        {
            Expression = Expression.Optimization(macros);
            return Expression is Constant { Value: var value } && INumerics.KindOf(value) != NumberKind.None
                ? new Constant(INumerics.Negate(value)!)
                : this;
        }

        public void GetParameters(Queue<string> names) => Expression.GetParameters(names);
    }
}
