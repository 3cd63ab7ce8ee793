namespace Brix.UI;

/// <summary>What effects are called.</summary>
public static class Strings
{
    private const int Prefix = 3;

    private static DictionaryObject? propertiesString;

    /// <summary>
    /// The name of a buff's formula; one without an entry, such as "전체_공격력", is called like its stat.
    /// </summary>
    public static string? OperationToRetentionBuff(string name)
    {
        propertiesString ??= Data.Root.Dictionary("String", true).Dictionary("능력치표시", true);
        if (propertiesString.TryGetValue(name, out object? own)) return own as string;
        return propertiesString.String(name[Math.Min(Prefix, name.Length)..], "");
    }

    internal static void Reset() => propertiesString = null;
}
