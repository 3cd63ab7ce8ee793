namespace Brix;

/// <summary>The game's tables as they are now: a new language replaces them. Reading one creates nothing.</summary>
public static class Tables
{
    public static DictionaryReader Of(string name) => Data.Root.Dictionary(name, false);
}
