using System.Collections;

namespace Brix;

/// <summary>
/// A parsed path below the data root, such as "Items/list.count". The extension "key" asks for the last key's text and
/// "count" for a node's size instead of the value. Placeholder keys can be replaced for a while.
/// </summary>
public struct DataReference
{
    private readonly string[]? keys;
    private readonly string? extention;
    private string[]? runtime;
    private string? path;

    private DataReference(string[]? keys, string extention)
    {
        this.keys = runtime = keys;
        this.extention = extention;
    }

    public static DataReference Parse(string? path)
    {
        if (string.IsNullOrEmpty(path)) return new(null, "");
        string[] keys = path.Split('/');
        string last = keys[^1];
        int point = last.LastIndexOf('.');
        if (point < 0 || point == last.Length - 1) return new(keys, "");
        keys[^1] = last[..point];
        return new(keys, last[(point + 1)..]);
    }

    /// <summary>The keys in force, replaced ones included.</summary>
    public string[]? Keys
    {
        readonly get => runtime;
        set
        {
            runtime = value;
            path = null;
        }
    }

    public readonly string Extention => extention ?? "";
    public readonly bool IsEmpty => Core.Utility.IsNullOfEmpty(runtime);
    public readonly string Name => runtime is [.., var last] ? last : "";

    public string FullPath
    {
        get
        {
            path ??= Core.Utility.PathCombine(runtime);
            return Extention.Length == 0 ? path : $"{path}.{extention}";
        }
    }

    /// <summary>The value at the path, what the extension asks for, or none.</summary>
    public readonly object? Value
    {
        get
        {
            if (Extention.Equals("key", StringComparison.OrdinalIgnoreCase)) return Name;
            object? value = runtime is { Length: > 0 } ? Table.DataFind(Data.Root, 0, runtime) : null;
            if (Extention.Equals("count", StringComparison.OrdinalIgnoreCase))
                return value is ICollection collection ? collection.Count : 0;
            return value;
        }
    }

    /// <summary>The value when it is a <typeparamref name="T"/> as it is; numbers are not converted.</summary>
    public readonly T Get<T>(T def) => Value is T value ? value : def;

    /// <summary>
    /// Writes the value at the path and creates what is missing on the way; false when something else stands there.
    /// </summary>
    public readonly bool Set<T>(T value) => runtime is not null && Table.DataSet(Data.Root, value, 0, runtime);

    /// <summary>A key by its place, counted from the end when negative; the empty text outside the path.</summary>
    public readonly string GetKey(int index)
    {
        if (keys is not { Length: > 0 } || runtime is null) return "";
        if (index < 0) index += runtime.Length;
        return (uint)index < (uint)runtime.Length ? runtime[index] : "";
    }

    public readonly bool Contains(string key) => runtime is not null && Array.IndexOf(runtime, key) >= 0;

    /// <summary>
    /// Whether the keys follow one another in the path; only the first place of the first key is tried.
    /// </summary>
    public readonly bool Contains(string[]? part)
    {
        if (part is not { Length: > 0 } || runtime is null) return false;
        int start = Array.IndexOf(runtime, part[0]);
        return start >= 0 && runtime.AsSpan(start).StartsWith(part);
    }

    /// <summary>
    /// Puts a key in place of the first one that equals <paramref name="from"/>, until <see cref="Restore"/>.
    /// </summary>
    public bool Replace(string from, string to)
    {
        int index = runtime is null ? -1 : Array.IndexOf(runtime, from);
        if (index < 0) return false;
        path = null;
        runtime = [.. runtime!]; // the old array belongs to the parsed path or to a copy of this reference
        runtime[index] = to;
        return true;
    }

    /// <summary>Brings the parsed keys back.</summary>
    public void Restore()
    {
        path = null;
        runtime = keys;
    }

    public override readonly string ToString()
    {
        if (keys is not { Length: > 0 }) return "";
        return runtime is { Length: > 1 } ? $".../{runtime[^1]}" : Core.Utility.PathCombine(runtime);
    }
}
