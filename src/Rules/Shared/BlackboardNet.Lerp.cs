/*
 * Fills the gaps of tables that list only some levels or fields. LerpLevelInfo and LerpFieldInfo
 * return a listed row as it is; otherwise the two neighbouring rows and the position between them
 * go to LerpTable. That walks both rows together, calling itself for nested nodes and LerpID for
 * texts. The upper row sets the shape of the result, and a row without a lower neighbour comes out
 * as null.
 */
using System.Globalization;

namespace Brix.Server;

public static partial class BlackboardNet
{
    /// <summary>
    /// A value between two table values: nodes member by member, ids as numbers, texts as the upper one says.
    /// </summary>
    public static object? LerpTable(object? a, object? b, float t)
    {
        // At both ends the given object itself comes back, not a copy, so changing the result
        // would change the table's row.
        if (t == 0) return a;
        if (t == 1) return b;
        switch (b)
        {
            case DictionaryObject upper:
                if (a is not DictionaryObject lower) return null;
                var row = new DictionaryObject();
                // Keys that only the lower row has are dropped; for those that only the upper one
                // has, numbers start from 0 and nested nodes become null.
                foreach ((string key, object? value) in upper)
                    row[key] = LerpTable(lower.TryGetValue(key, out object? low) ? low : null, value, t);
                return row;
            case ListObject upper:
                if (a is not ListObject lowerList) return null;
                var list = new ListObject();
                for (int i = 0; i < upper.Count; i++)
                    list.Add(LerpTable(i < lowerList.Count ? lowerList[i] : null, upper[i], t));
                return list;
            case string text:
                return LerpID(a, text, t);
            case int or long or float or double or Int128 or Int256 or IntInfinity:
                return INumerics.Lerp((IComparable?)a ?? 0, (IComparable)b, t);
            default:
                return b;
        }
    }

    /// <summary>The row of a table that lists only some levels, invalid above the last one.</summary>
    public static object? LerpLevelInfo(DictionaryReader table, int level)
    {
        object? lower = null;
        int lowerLevel = 0;
        // Needs the level keys in rising order, for the first one above the level ends the search.
        // Level 7 between rows 5 and 10 gives 2 / 5 = 0.4.
        foreach ((string key, object? value) in table)
        {
            if (key.Length == 0 || !char.IsAsciiDigit(key[0])) continue;
            int k = int.Parse(key, CultureInfo.InvariantCulture);
            if (k == level) return value;
            if (k > level) return LerpTable(lower, value, (float)(level - lowerLevel) / (k - lowerLevel));
            lower = value;
            lowerLevel = k;
        }
        return null;
    }

    /// <summary>The row of a field table that lists only some fields.</summary>
    public static DictionaryReader LerpFieldInfo(DictionaryReader table, string field) =>
        table.Dictionary(field) is { IsValid: true } exact ? exact : LerpBetweenFields(table, field);

    /// <summary>
    /// A new row for a field that the table doesn't list; none below its first row and above its last.
    /// </summary>
    public static DictionaryObject? LerpBetweenFields(DictionaryReader table, string field)
    {
        // Text order equals id order only while keys and field all have eight upper-case digits.
        // The table's own order doesn't matter here.
        string lowerKey = "00000000", upperKey = "FFFFFFFF";
        object? lower = null, upper = null;
        foreach ((string key, object? row) in table)
        {
            if (string.CompareOrdinal(key, field) < 0)
            {
                if (string.CompareOrdinal(key, lowerKey) >= 0)
                {
                    lowerKey = key;
                    lower = row;
                }
            }
            else if (string.CompareOrdinal(key, upperKey) <= 0)
            {
                upperKey = key;
                upper = row;
            }
        }
        int from = HexToID(lowerKey, 0), to = HexToID(upperKey, 0), id = HexToID(field, 0);
        return to == from ? null : LerpTable(lower, upper, (float)(id - from) / (to - from)) as DictionaryObject;
    }

    private static string LerpID(object? a, string b, float t)
    {
        if (b.Length == 0 || !char.IsAsciiDigit(b[0])
            || !IsHex(b, out int upper) || !IsHex(a?.ToString(), out int lower))
            return b;
        // Between 00000102 and 0000010A, 0.25 adds 2 and gives 00000104; an exact half goes to the
        // even number.
        return IDToHex(lower + (int)MathF.Round((upper - lower) * t, MidpointRounding.ToEven));

        static bool IsHex(string? text, out int id) =>
            int.TryParse(text, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out id);
    }
}
