using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>
/// What the program composes itself and loads by address: object templates and objects full of settings.
/// Each is made when it is first loaded, shared by all who load it, and dropped when the last of them releases it.
/// </summary>
public static class Loadables
{
    private const string SoundFolder = "sound/";
    private static readonly Dictionary<string, Entry> entries = [];

    internal sealed class Entry(Func<object> make)
    {
        private object? made;
        private int holders;

        public object Take()
        {
            made ??= make();
            holders++;
            return made;
        }

        public void Drop()
        {
            if (--holders > 0) return;
            if (made is SceneObject template) template.DestroyNow();
            else (made as IDisposable)?.Dispose();
            made = null;
        }
    }

    /// <summary>
    /// How many real seconds a load takes that nobody waits for, as content from a slow source would.
    /// </summary>
    public static float Delay { get; set; }

    /// <summary>Puts an asset under an address. The method is run at each first load.</summary>
    public static void Add(string key, Func<object> make)
    {
        if (!entries.TryAdd(key, new(make)))
            throw new ArgumentException(
                $"There is an asset \"{key}\" already. Give this one an address of its own.", nameof(key));
    }

    /// <summary>Puts an object template under an address.</summary>
    public static void AddTemplate(string key, Action<SceneObject> build, bool rect = false) =>
        Add(key, () => SceneObject.Template(key[(key.LastIndexOf('/') + 1)..], build, rect));

    public static bool Has(string key) => entries.ContainsKey(key);

    /// <summary>Sounds needn't be added: their address is their place in the content, as "sound/press".</summary>
    internal static bool TryFind(string key, [NotNullWhen(true)] out Entry? entry)
    {
        if (entries.TryGetValue(key, out entry)) return true;
        if (!key.StartsWith(SoundFolder, StringComparison.Ordinal) || !Audio.Has(key[SoundFolder.Length..]))
            return false;
        entries[key] = entry = new(() => Audio.Find(key[SoundFolder.Length..])!);
        return true;
    }

    internal static void Reset()
    {
        entries.Clear();
        Delay = 0;
    }
}
