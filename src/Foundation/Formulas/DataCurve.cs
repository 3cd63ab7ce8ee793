namespace Brix;

/// <summary>
/// Gives a value for every level from a short list of keys: straight between two flat keys, eased where a key has
/// angles. Read and written as the list [kind, [level, value], [level, value, in angle, out angle], ...].
/// </summary>
public sealed partial class DataCurve
{
    private INumerics.Type type;

    public DataCurve()
    {
        Keys = [];
        Value = ValueOf(type);
    }

    /// <exception cref="FormatException">The list is empty or an angle lies outside its range.</exception>
    public DataCurve(ListObject list)
    {
        if (list.Count == 0) throw new FormatException("A curve needs its number kind: [0, [level, value], ...].");
        type = (INumerics.Type)list.Int(0, 0);
        Keys = new Key[list.Count - 1];
        for (int i = 0; i < Keys.Length; i++)
        {
            Keys[i] = new Key(list.List(i + 1, true));
            Keys[i].Check(type);
        }
        for (int i = 0; i + 1 < Keys.Length; i++) Keys[i].SetCurve(Keys[i + 1]);
        Value = ValueOf(type);
    }

    /// <summary>The kind of the values. A new kind rewrites the keys and chooses the value function again.</summary>
    public INumerics.Type Type
    {
        get => type;
        set
        {
            if (type == value) return;
            type = value;
            foreach (Key key in Keys) key.UpdateValue(value);
            Value = ValueOf(value);
        }
    }

    /// <summary>In ascending order of their levels.</summary>
    public Key[] Keys { get; set; }

    /// <summary>The value at a level, in the curve's kind.</summary>
    public Func<int, IComparable> Value { get; set; }

    public bool IsEmpty => Keys.Length == 0;
    public int BeginNumber => IsEmpty ? 0 : Keys[0].Number;
    public int EndNumber => IsEmpty ? 0 : Keys[^1].Number;
    public long BeginLong => IsEmpty ? 0 : Keys[0].Long;
    public long EndLong => IsEmpty ? 0 : Keys[^1].Long;
    public double BeginDouble => IsEmpty ? 0 : Keys[0].Double;
    public double EndDouble => IsEmpty ? 0 : Keys[^1].Double;

    public long Long(int number)
    {
        if (number < 0) return 0;
        int i = FirstFrom(number);
        if (i == Keys.Length) return EndLong;
        Key b = Keys[i];
        if (i == 0 || b.Number == number) return b.Long;

        Key a = Keys[i - 1];
        if (a.IsCurve) return INumerics.ToLong(a.Ease(b, number));
        Int128 rise = unchecked(b.Long - a.Long);
        return unchecked(a.Long + (long)(rise * ((long)number - a.Number) / ((long)b.Number - a.Number)));
    }

    public double Double(int number)
    {
        if (number < 0) return 0;
        int i = FirstFrom(number);
        if (i == Keys.Length) return EndDouble;
        Key b = Keys[i];
        if (i == 0 || b.Number == number) return b.Double;

        Key a = Keys[i - 1];
        return a.IsCurve ? a.Ease(b, number) : a.Line(b, number);
    }

    /// <summary>
    /// Puts a key on the line between its neighbours; before the first and past the last key nothing happens.
    /// </summary>
    public void InsertKey(int number)
    {
        int i = Array.FindIndex(Keys, key => key.Number > number);
        if (i <= 0) return;
        var inserted = new Key(Keys[i]) { Number = number };
        inserted.SetValue(type, Keys[i - 1].Line(Keys[i], number));
        Keys = [.. Keys[..i], inserted, .. Keys[i..]];
    }

    public ListObject ToList()
    {
        var list = new ListObject(Keys.Length + 1) { (int)type };
        foreach (Key key in Keys) list.Add(key.ToList(type));
        return list;
    }

    private int FirstFrom(int number)
    {
        int i = 0;
        while (i < Keys.Length && Keys[i].Number < number) i++;
        return i;
    }

    private Func<int, IComparable> ValueOf(INumerics.Type kind) => kind switch
    {
        INumerics.Type.Double => number => Double(number),
        INumerics.Type.Int128 or INumerics.Type.Int256 or INumerics.Type.IntInfinity =>
            number => INumerics.Cast(Double(number), kind),
        _ => number => Long(number),
    };
}
