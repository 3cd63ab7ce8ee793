namespace Brix.IdleGame;

public static partial class Blackboard
{
    /// <summary>The record of one change of a stat.</summary>
    public readonly struct Interaction(IComparable? from, IComparable? to, BrixObject? owner, BrixObject? target)
    {
        /// <summary>The chances that have come true in the formula that is running.</summary>
        public static List<string> SuccessRoles { get; } = new(5);

        /// <summary>The first change of every stat by the latest hit. The next hit empties it.</summary>
        public static Dictionary<string, Interaction> Last { get; } = [];

        public DictionaryObject Data { get; } = new() { ["from"] = from, ["to"] = to, ["chg"] = Difference(from, to) };

        /// <summary>The chances that came true for this change, as "치명타".</summary>
        public List<string> roles { get; } = [.. SuccessRoles];

        public BrixObject? owner { get; } = owner;
        public BrixObject? target { get; } = target;

        public IComparable from => Data.Numeric("from");
        public IComparable to => Data.Numeric("to");
        public IComparable chg => Data.Numeric("chg");

        public static void Clear() => SuccessRoles.Clear();

        private static IComparable Difference(IComparable? from, IComparable? to) => to switch
        {
            int value => (IComparable)(value - INumerics.ToInt(from, 0)),
            long value => value - INumerics.ToLong(from, 0),
            Int128 value => value - INumerics.ToInt128(from, default),
            Int256 value => value - INumerics.ToInt256(from, default),
            IntInfinity value => value - INumerics.ToIntInfinity(from, default),
            float value => value - INumerics.ToFloat(from, 0),
            double value => value - INumerics.ToDouble(from, 0),
            _ => 0,
        };
    }
}
