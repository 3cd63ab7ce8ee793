using System.Collections;

namespace Brix;

/// <summary>
/// The one tree that holds every table, the player's documents and the settings, and typed reads of it by a path such
/// as "Setting/언어". A read of a missing path creates it, with the default at its end.
/// </summary>
public static class Data
{
    public static DictionaryObject Root { get; } = [];

    public static bool Bool(string path, bool def) => Get(path, def);
    public static string String(string path, string def) => Get(path, def);

    /// <summary>Only a stored long counts: numbers are not converted.</summary>
    public static long Long(string path, long def) => Get(path, def);

    /// <summary>Only a stored double counts: numbers are not converted.</summary>
    public static double Double(string path, double def) => Get(path, def);

    public static DictionaryObject Dictionary(string path, DictionaryObject def) => Get(path, def);
    public static ListObject List(string path, ListObject def) => Get(path, def);
    public static IList IList(string path, IList def) => Get(path, def);

    private static T Get<T>(string path, T def) => Table.DataGet(Root, def, 0, path.ToCachedKeys('/'));
}
