/*
 * Holds the functions a formula can call and the node that calls them. A Function finds its body
 * in the table by name when it is built, and Evaluation hands that body the parameter lookup and
 * the unevaluated Arguments. The body evaluates the places it needs through Arguments.Value, so a
 * missing argument fails only when a body asks for it. Optimization and GetParameters pass through
 * the node to its arguments.
 */
namespace Brix;

public partial interface DataExpression
{
    /// <summary>
    /// Takes arguments as nodes rather than values, which lets a body skip one or read its name.
    /// </summary>
    internal delegate IComparable? FunctionBody(Func<string, object?, object?> parameters, Arguments arguments);

    /// <summary>
    /// Names are case-sensitive. Role evaluates its chance, then only the branch that was drawn:
    /// argument 1 on a hit, 2 on a miss. Its place 3 is read as a name and may be missing.
    /// </summary>
    internal static readonly IReadOnlyDictionary<string, FunctionBody> Functions = new Dictionary<string, FunctionBody>
    {
        ["Max"] = (p, a) => INumerics.Max(a.Value(0, p), a.Value(1, p)),
        ["Min"] = (p, a) => INumerics.Min(a.Value(0, p), a.Value(1, p)),
        ["Clamp"] = (p, a) => INumerics.Clamp(a.Value(0, p), a.Value(1, p), a.Value(2, p)),
        ["Clamp01"] = (p, a) => INumerics.Clamp(a.Value(0, p), Boxed.Zero, Boxed.One),
        ["Round"] = (p, a) => INumerics.Round(a.Value(0, p), a.Value(1, p)),
        ["Floor"] = (p, a) => INumerics.Floor(a.Value(0, p)),
        ["Truncate"] = (p, a) => INumerics.Truncate(a.Value(0, p)),
        ["Lerp"] = (p, a) => INumerics.Lerp(a.Value(0, p), a.Value(1, p), a.Value(2, p)),
        ["Step"] = (p, a) => INumerics.Step(a.Value(0, p), a.Value(1, p)),
        ["Clip0"] = (p, a) => Clip(p, a, Boxed.Zero),
        ["Clip1"] = (p, a) => Clip(p, a, Boxed.One),
        ["Random01"] = (_, _) => SharedRandom.Range(0, 1),
        ["Random"] = (p, a) =>
            SharedRandom.Range(INumerics.ToFloat(a.Value(0, p), 0), INumerics.ToFloat(a.Value(1, p), 0)),
        ["Role"] = (p, a) => a.Value(Hits(INumerics.ToFloat(a.Value(0, p), 0), a.NameAt(3)) ? 1 : 2, p),
    };

    /// <summary>
    /// The first argument is evaluated once though it is passed on twice, so a random draw inside
    /// it gives the same number in both places.
    /// </summary>
    private static IComparable? Clip(
        Func<string, object?, object?> parameters, Arguments arguments, IComparable otherwise)
    {
        IComparable? a = arguments.Value(0, parameters);
        int test = INumerics.ToInt(arguments.Value(1, parameters), 0);
        IComparable? b = arguments.Value(2, parameters);
        return INumerics.Clip(a, test, b, a, otherwise);
    }

    /// <summary>One draw of <c>Role</c>: a chance of 0 never hits, a chance of 1 always does.</summary>
    internal static bool Hits(float chance, string? name)
    {
        // The draw starts just above 0, which is why a chance of 0 can't hit. With a chance of
        // 0.25, a draw of 0.2 hits and 0.3 misses.
        bool hit = SharedRandom.Range(float.Epsilon, 1) <= chance;
        // Listeners run before the chosen branch is evaluated; a draw without a name is not
        // reported.
        if (name is not null) onRoleResult?.Invoke(name, hit);
        return hit;
    }

    /// <summary>What stands between the parentheses of a call; a place left empty is missing.</summary>
    internal sealed class Arguments(string function, DataExpression?[] nodes)
    {
        public int Count => nodes.Length;

        /// <summary>
        /// For a place that must be filled. The message counts from 1, so a missing index 2 is
        /// reported as argument 3.
        /// </summary>
        public DataExpression this[int index] =>
            Find(index) ?? throw new InvalidOperationException($"{function} has no argument {index + 1}.");

        /// <summary>
        /// Gives null both for a place left empty and for one past the end.
        /// </summary>
        public DataExpression? Find(int index) => index < nodes.Length ? nodes[index] : null;

        public IComparable? Value(int index, Func<string, object?, object?> parameters) =>
            this[index].Evaluation(parameters);

        /// <summary>The name written at that place, not its value; none when there is no plain name.</summary>
        public string? NameAt(int index) => index < nodes.Length ? (nodes[index] as Parameter)?.Name : null;

        public void Optimization(Func<string, DataExpression?> macros)
        {
            // Replaces the nodes in the array itself, so later evaluations use the new ones; empty
            // places stay empty.
            for (int i = 0; i < nodes.Length; i++) nodes[i] = nodes[i]?.Optimization(macros);
        }

        public void GetParameters(Queue<string> names)
        {
            // Visits places in written order, including branches that an evaluation may skip.
            foreach (DataExpression? node in nodes) node?.GetParameters(names);
        }
    }

    internal sealed class Function(string name, Arguments arguments) : DataExpression
    {
        /// <summary>
        /// An unknown name throws KeyNotFoundException here, when the node is built, and not at
        /// evaluation.
        /// </summary>
        private readonly FunctionBody body = Functions[name];

        public string Name => name;
        public Arguments Arguments => arguments;

        public IComparable? Evaluation(Func<string, object?, object?> parameters) => body(parameters, arguments);

        public DataExpression Optimization(Func<string, DataExpression?> macros)
        {
            // Only the arguments are replaced. The call itself stays a call, so Random draws anew
            // at each evaluation.
            arguments.Optimization(macros);
            return this;
        }

        public void GetParameters(Queue<string> names) => arguments.GetParameters(names);
    }
}
