using System.Diagnostics.CodeAnalysis;

namespace Brix.Core;

public static partial class Utility
{
    /// <summary>Joins the parts with "/". Only the first part is left out when it is empty.</summary>
    public static string PathCombine(params string[]? parts)
    {
        if (parts == null || parts.Length == 0) return "";
        return string.IsNullOrEmpty(parts[0]) ? string.Join('/', parts.AsSpan(1)!) : string.Join('/', parts);
    }

    public static string KeysToPath(string[]? keys) => PathCombine(keys);

    public static bool IsNullOfEmpty([NotNullWhen(false)] string[]? keys) =>
        keys == null || keys.Length == 0 || keys[0] == "";

    /// <summary>The file's name up to its first point.</summary>
    public static string PathToName(string path)
    {
        string name = Path.GetFileName(path);
        int point = name.IndexOf('.');
        return point < 0 ? name : name[..point];
    }
}
