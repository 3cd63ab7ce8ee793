using System.Collections;
using System.Globalization;

namespace Brix.Tests;

/// <summary>
/// Builds small trees and shows them in one line, in their order and with the kind of each number: {a:1,b:[2L,null]}.
/// </summary>
internal static class Trees
{
    public static DictionaryObject Dic(params (string Key, object? Value)[] pairs)
    {
        var dictionary = new DictionaryObject();
        foreach ((string key, object? value) in pairs) dictionary.Add(key, value);
        return dictionary;
    }

    public static ListObject List(params object?[] values) => new(values);

    public static string Show(object? value) => value switch
    {
        null => "null",
        DictionaryObject dictionary =>
            $"{{{string.Join(',', dictionary.Select(pair => $"{pair.Key}:{Show(pair.Value)}"))}}}",
        string text => $"'{text}'",
        IList list => $"[{string.Join(',', list.Cast<object?>().Select(Show))}]",
        long number => $"{number}L",
        uint number => $"{number}U",
        double number => number.ToString("0.0###", CultureInfo.InvariantCulture),
        _ => value.ToString()!,
    };
}
