using Engine;

namespace Brix;

/// <summary>
/// Small helpers of the screens: counts, costs, the parameters of formulas, and the texts of conditions.
/// </summary>
public static partial class Extention
{
    /// <summary>
    /// Writes a count, against its maximum when there is one; on two lines when one is too short for both.
    /// </summary>
    public static void Number(this Label label, NumberUnit num, NumberUnit max = default)
    {
        if (max == NumberUnit.Zero)
        {
            label.Text = num.ToString("N0");
            return;
        }
        label.Text = $"{num}/{max}";
        if (label.LineCount >= 2 || label.FullWidth > label.Object.Get<LayoutItem>()?.MaxWidth)
            label.Text = $"{num}\n/{max}";
    }

    /// <summary>Whether the player has all of a list of goods and amounts.</summary>
    public static bool CheckExpense(ListReader cost)
    {
        for (int i = 0; i + 1 < cost.Count; i += 2)
            if (INumerics.CompareTo(Player.User.Numeric(cost.String(i, "")!), cost[i + 1] as IComparable) < 0)
                return false;
        return true;
    }

    /// <summary>
    /// Lets a formula read a dictionary: "a" is a key, "a.b" a path in it, ".a.b" a path from the data root.
    /// </summary>
    public static Func<string, object?, object?> ToParameters(DictionaryObject parameters) => (key, def) =>
    {
        string[] keys = key.Split('.');
        return (key.StartsWith('.') ? Table.DataFind(Data.Root, 1, keys) : Table.DataFind(parameters, 0, keys)) ?? def;
    };
}
