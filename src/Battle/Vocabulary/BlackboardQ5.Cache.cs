namespace Brix;

public static partial class BlackboardQ5
{
    /// <summary>Game tables that the data root doesn't hold. The last one of every folder is kept.</summary>
    public static class Cache
    {
        private const string Name = "ID";

        public static Dictionary<string, DictionaryObject> Tables { get; } = [];

        /// <summary>A table by its name, none when the content has no such dictionary.</summary>
        public static DictionaryObject? Table(string name)
        {
            if (Data.Root.TryGetValue(name, out object? table)) return table as DictionaryObject;
            if (Assets.Instance is not { } assets || assets.TableNameToPath(name) is not { } path) return null;
            string folder = Path.GetDirectoryName(path) ?? "";
            if (Tables.TryGetValue(folder, out DictionaryObject? kept) && kept.String(Name, "") == name) return kept;
            if (assets.LoadData(path) is not DictionaryObject loaded) return null;
            loaded[Name] = name;
            return Tables[folder] = loaded;
        }
    }
}
