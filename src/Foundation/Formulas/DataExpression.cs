namespace Brix;

/// <summary>
/// A formula of the data tables, compiled once and evaluated against the caller's values. The parameter resolver gives
/// the value of a named parameter (name, default), the macro resolver the compiled formula behind a name.
/// </summary>
public partial interface DataExpression
{
    /// <summary>The characters that end an unquoted name.</summary>
    const string Sign = " +-*/%:()[]";

    /// <summary>Raised by every draw of <c>Role</c> that carries a name: the name and whether it hit.</summary>
    static event Action<string, bool>? onRoleResult;

    IComparable? Evaluation(Func<string, object?, object?> parameters);

    /// <summary>The value as a double. A formula evaluated often gives it without allocating.</summary>
    double Double(Func<string, object?, object?> parameters) => INumerics.ToDouble(Evaluation(parameters), 0);

    /// <summary>Takes the operand into a free place on the right, if there is one.</summary>
    bool TrySetRight(DataExpression node) => false;

    /// <summary>Binds macros and folds what is constant; gives the node to use instead of this one.</summary>
    DataExpression Optimization(Func<string, DataExpression?> macros) => this;

    bool IsConstant => false;

    /// <summary>
    /// Appends the names of the parameters that are read, in the order of the text, repetitions included.
    /// </summary>
    void GetParameters(Queue<string> names)
    {
    }

    /// <exception cref="FormatException">The text is no formula; the message begins with "문법오류:".</exception>
    static DataExpression Compile(string text, Func<string, DataExpression?> macros) =>
        new Formula(new Text(text).Parse().Optimization(macros));

    static DataExpression MakeConstant(IComparable value) => new Constant(value);
}
