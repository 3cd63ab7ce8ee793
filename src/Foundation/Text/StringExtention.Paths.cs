namespace Brix;

public static partial class StringExtention
{
    /// <summary>The folder above the program's data, with forward slashes and the last one.</summary>
    public static string exportPath => field ??= AppContext.BaseDirectory.Replace('\\', '/').TrimEnd('/') + "/";

    /// <summary>
    /// A path below <see cref="exportPath"/>, in any letter case, made relative to it; forward slashes in every case.
    /// </summary>
    public static string WinPath2AssetPath(this string path)
    {
        path = path.Replace('\\', '/');
        int start = path.IndexOf(exportPath, StringComparison.OrdinalIgnoreCase);
        return start < 0 ? path : path[(start + exportPath.Length)..];
    }

    /// <summary>The part after the last "/Resources/", without its extension.</summary>
    public static string AssetPath2ResourcePath(this string path)
    {
        const string Folder = "/Resources";
        int start = path.LastIndexOf(Folder, StringComparison.Ordinal);
        string rest = start < 0 ? path : path[Math.Min(start + Folder.Length + 1, path.Length)..];
        int point = rest.LastIndexOf('.');
        return point < 0 ? rest : rest[..point];
    }

    /// <summary>
    /// Puts another extension, with its point, in place of the last one. A point at the very start begins a name.
    /// </summary>
    public static string ReplaceExtention(this string path, string extension)
    {
        int point = path.LastIndexOf('.');
        return (point > 0 ? path[..point] : path) + extension;
    }
}
