namespace Brix;

/// <summary>
/// The root of a compiled formula. It walks its tree until it has been asked often enough to be worth code of its own.
/// </summary>
internal sealed class Formula(DataExpression root) : DataExpression
{
    private FastPath<IComparable?> boxed = new(root);
    private FastPath<double> real = new(root);

    public DataExpression Root => root;
    public bool IsConstant => root.IsConstant;

    public IComparable? Evaluation(Func<string, object?, object?> parameters) =>
        boxed.TryRun(parameters, out IComparable? value) ? value : root.Evaluation(parameters);

    public double Double(Func<string, object?, object?> parameters) =>
        real.TryRun(parameters, out double value) ? value : INumerics.ToDouble(root.Evaluation(parameters), 0);

    public void GetParameters(Queue<string> names) => root.GetParameters(names);

    /// <summary>
    /// The code for one form of result. It is made anew when the kinds of the caller's values change, but not for ever.
    /// </summary>
    private struct FastPath<T>(DataExpression root)
    {
        private const int Warmth = 256;
        private const int Attempts = 4;

        private FormulaCode<T>? code;
        private int misses;

        public bool TryRun(Func<string, object?, object?> parameters, out T value)
        {
            if (code is not null && code(parameters, out value)) return true;
            if (misses < Warmth * Attempts && ++misses % Warmth == 0)
                code = FormulaCompiler.Compile<T>(root, parameters);
            value = default!;
            return false;
        }
    }
}
