using System.Numerics;
using System.Text.Json;
using Brix;

namespace Engine;

/// <summary>
/// Finds content by key. Only keys that the build wrote down lead to files, so no text from outside ever becomes a
/// path. A missing or damaged file is named in the log and replaced by a stand-in where one can be shown.
/// </summary>
public sealed class Catalogue : IDataSource
{
    private sealed record SpriteEntry(string Page, Rect Box, Vector2? Pivot, Vector4 Slice);

    private readonly string folder;
    private readonly Dictionary<string, string> files = [];
    private readonly Dictionary<string, SpriteEntry> entries = [];
    private readonly Dictionary<string, Sprite> sprites = [];

    private Catalogue(string folder) => this.folder = folder;

    public Atlas Atlas { get; } = new();

    /// <summary>All keys of files, in order.</summary>
    public IEnumerable<string> Keys => files.Keys;

    /// <summary>
    /// Opens a folder that the content build made. Without a readable list it is empty, and says so in the log.
    /// </summary>
    public static Catalogue Open(string folder)
    {
        var catalogue = new Catalogue(folder);
        string list = Path.Combine(folder, "catalogue.json");
        try
        {
            using JsonDocument json = JsonDocument.Parse(File.ReadAllBytes(list));
            catalogue.Read(json.RootElement);
        }
        catch (Exception e) when (IsDamage(e))
        {
            Log.Error($"The list of contents {list} can't be read, pictures and sounds will be missing: {e.Message}");
        }
        return catalogue;
    }

    public bool Has(string key) => files.ContainsKey(key);

    public bool HasSprite(string key) => entries.ContainsKey(key);

    public Stream OpenRead(string key) => File.OpenRead(PathOf(key));

    /// <summary>The game's data files, which are asked for without knowing whether they are there.</summary>
    byte[]? IDataSource.Read(string key) => Has(key) ? ReadBytes(key) : null;

    public byte[] ReadBytes(string key) => File.ReadAllBytes(PathOf(key));

    /// <summary>Reads a description. If it is missing or damaged, the log names it and the answer is null.</summary>
    public T? Read<T>(string key, Func<JsonElement, T> read) where T : class
    {
        try
        {
            using JsonDocument json = JsonDocument.Parse(ReadBytes(key));
            return read(json.RootElement);
        }
        catch (Exception e) when (IsDamage(e))
        {
            Log.Error($"\"{key}\" can't be read: {e.Message}");
            return null;
        }
    }

    public Sprite Sprite(string key)
    {
        if (sprites.TryGetValue(key, out Sprite? sprite)) return sprite;
        if (entries.TryGetValue(key, out SpriteEntry? entry)) sprite = Make(key, entry);
        else
        {
            Log.Error($"There is no picture \"{key}\" in the content.");
            sprite = new(Graphics.Missing, key);
        }
        return sprites[key] = sprite;
    }

    /// <summary>
    /// A white picture that lies on the same page as the given one, for plain areas between its neighbours.
    /// </summary>
    public Sprite WhiteBeside(string key) =>
        entries.TryGetValue(key, out SpriteEntry? entry) ? Atlas[entry.Page].White : new(Graphics.White, "white");

    internal void ForgetPictures()
    {
        sprites.Clear();
        Atlas.Drop();
    }

    private Sprite Make(string key, SpriteEntry entry)
    {
        AtlasPage page = Atlas[entry.Page];
        Rect box = entry.Box;
        Vector2 pivot = entry.Pivot is { } p ? new(p.X / box.Width, 1 - p.Y / box.Height) : Engine.Sprite.Middle;
        return new(page, box, pivot, entry.Slice, key);
    }

    private string PathOf(string key) =>
        files.TryGetValue(key, out var file)
            ? file
            : throw new FileNotFoundException($"There is no file \"{key}\" in the content.");

    private void Read(JsonElement root)
    {
        foreach (JsonProperty file in root.GetProperty("files").EnumerateObject())
            files[file.Name] = Path.Combine(folder, file.Value.GetProperty("path").GetString()!);
        foreach (JsonProperty page in root.GetProperty("pages").EnumerateObject())
        {
            AtlasPage.Version[] versions = [.. page.Value.GetProperty("files").EnumerateArray().Select(PageVersion)];
            Vector2 size = Point(page.Value.GetProperty("size")), white = Point(page.Value.GetProperty("white"));
            Atlas[page.Name] = new(Atlas, page.Name, size, white, versions);
        }
        foreach (JsonProperty sprite in root.GetProperty("sprites").EnumerateObject())
        {
            JsonElement box = sprite.Value.GetProperty("box");
            Vector2? pivot = sprite.Value.TryGetProperty("pivot", out JsonElement p) ? Point(p) : null;
            Vector4 slice = sprite.Value.TryGetProperty("slice", out JsonElement s)
                ? new(s[0].GetSingle(), s[1].GetSingle(), s[2].GetSingle(), s[3].GetSingle())
                : default;
            entries[sprite.Name] = new(sprite.Value.GetProperty("page").GetString()!,
                new(Point(box), new(box[2].GetSingle(), box[3].GetSingle())), pivot, slice);
        }
    }

    private AtlasPage.Version PageVersion(JsonElement file) =>
        new(file.GetProperty("scale").GetSingle(), Path.Combine(folder, file.GetProperty("path").GetString()!));

    /// <summary>What reading a file that isn't as it should be can end with.</summary>
    private static bool IsDamage(Exception e) => e is IOException or UnauthorizedAccessException or JsonException
        or KeyNotFoundException or InvalidOperationException
        or FormatException or IndexOutOfRangeException or ArgumentException;

    private static Vector2 Point(JsonElement point) => new(point[0].GetSingle(), point[1].GetSingle());
}
