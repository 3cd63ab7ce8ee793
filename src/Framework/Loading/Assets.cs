using System.Text;
using Engine;

namespace Brix;

/// <summary>
/// Fills the data root with the game's tables, in the language of the player: those that ship with the program at the
/// start, the others once the content is up to date. Each stands under its file name without extension.
/// </summary>
public sealed partial class Assets : InitializeAsset
{
    private const string LastPatchVersion = "LastPatchVersion", DataFolder = "Assets/Data/";

    private TableSource? builtIn, downloaded;

    public static Assets? Instance { get; private set; }

    /// <summary>
    /// With a point, a table that is read at the start; without one, the beginning of the paths of all that ship with
    /// the program.
    /// </summary>
    public List<string> local { get; init; } = [];

    /// <summary>The tables that come with the downloaded content.</summary>
    public List<string> data { get; init; } = [];

    /// <summary>What else has to start once the content is there.</summary>
    public List<AssetReference> AssetReferences { get; init; } = [];

    /// <summary>The keys of all downloaded tables, as they were when first asked for.</summary>
    public IReadOnlySet<string> AddressableDataKeys => field ??= AddressableArray.ToHashSet();

    public IReadOnlyList<string> AddressableArray => field ??=
        [.. Content.Catalogue.Keys.Where(key => key.StartsWith(DataFolder, StringComparison.OrdinalIgnoreCase))];

    /// <summary>The version of the content that came with this build.</summary>
    public static int Version => Initialization.instance?.AppStore.assetVersion ?? 0;

    /// <summary>The highest version of the content that this device has reached. It never goes down.</summary>
    public static int LastVersion
    {
        get => Math.Max(Version, Preferences.Int(LastPatchVersion));
        set
        {
            if (value <= Preferences.Int(LastPatchVersion)) return;
            Preferences.Set(LastPatchVersion, value);
            Preferences.Save();
        }
    }

    private static byte[] Encryption => Encoding.UTF8.GetBytes(CipherSettings.Current.DataKey);

    private IEnumerable<string> LocalTables => local.Where(entry => entry.Contains('.'));
    private IEnumerable<string> LocalFolders => local.Where(entry => !entry.Contains('.'));

    public override void Initialize()
    {
        Instance = this;
        foreach (string path in LocalTables) Data.Root[NameOf(path)] = LoadResource(path);
    }

    /// <summary>Reads a table that ships with the program, with the texts of the language in use.</summary>
    public object? LoadResource(string path) => LoadResource(path, Setup.Instance?.CurrentISO);

    private object? LoadResource(string path, string? language)
    {
        builtIn ??= new(
            Content.Catalogue.Keys.Where(key => key.EndsWith(".bytes", StringComparison.Ordinal)),
            StringComparer.OrdinalIgnoreCase);
        return Parser.LoadPatch(builtIn, Encryption, path, language)
            ?? throw new FileNotFoundException(
                $"The table \"{path}\" does not ship with the program. "
                + "Take it out of the start-up tables or build the content anew.");
    }

    /// <summary>Reads one table; null when the content does not have it.</summary>
    public object? LoadData(string path) => LoadData(path, Setup.Instance?.CurrentISO);

    /// <summary>Reads one table with the texts of a language, whatever the player's is.</summary>
    public object? LoadData(string path, string? language)
    {
        if (LocalFolders.Any(folder => path.StartsWith(folder, StringComparison.OrdinalIgnoreCase)))
            return LoadResource(path, language);
        downloaded ??= new(AddressableArray, StringComparer.Ordinal);
        return Parser.LoadPatch(downloaded, Encryption, path, language);
    }

    /// <summary>The key of a downloaded table by its name.</summary>
    public string? TableNameToPath(string name) => AddressableArray.FirstOrDefault(key => key.Contains($"/{name}."));

    /// <summary>A table of the data root, which is read first when it is missing.</summary>
    public object? GetTableAndLoad(string name)
    {
        if (Data.Root.TryGetValue(name, out object? table)) return table;
        string path = TableNameToPath(name)
            ?? throw new KeyNotFoundException($"There is no table \"{name}\" in the content.");
        return Data.Root[name] = LoadData(path);
    }

    internal static void Reset() => Instance = null;

    private static string NameOf(string path) => Path.GetFileNameWithoutExtension(path);
}
