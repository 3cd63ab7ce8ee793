using System.Text.Json;

namespace ContentBuild.Pictures;

/// <summary>
/// What the descriptions beside the pictures say about them: the point that lies on the target, the
/// borders that do not stretch.
/// </summary>
public sealed class PictureNotes
{
    private readonly Dictionary<string, (float X, float Y)> pivots = [];
    private readonly Dictionary<string, float[]> slices = [];

    public PictureNotes(IEnumerable<SourceFile> files)
    {
        foreach (SourceFile file in files)
        {
            using JsonDocument json = Read(file);
            if (file.Path == "look/tokens.json") ReadFrames(json.RootElement.GetProperty("frames"));
            else if (file.Path == "look/effects/effects.json") ReadEffects(json.RootElement);
            else ReadField(json.RootElement);
        }
    }

    public static bool IsSource(SourceFile file) =>
        file.Path is "look/tokens.json" or "look/effects/effects.json" or "look/title/title.json"
        || file.Path.StartsWith("look/fields/", StringComparison.Ordinal);

    /// <summary>In px from the upper left corner; null where only the user of the picture knows.</summary>
    public (float X, float Y)? Pivot(string key) => pivots.TryGetValue(key, out var pivot) ? pivot : null;

    /// <summary>In px: top, right, bottom, left.</summary>
    public float[]? Slice(string key) => slices.GetValueOrDefault(key);

    private static JsonDocument Read(SourceFile file)
    {
        try { return JsonDocument.Parse(File.ReadAllBytes(file.FullPath)); }
        catch (JsonException e) { throw new FaultException(file, (int)(e.LineNumber ?? 0) + 1, e.Message); }
    }

    private void ReadFrames(JsonElement frames)
    {
        foreach (JsonProperty frame in frames.EnumerateObject())
            if (frame.Value.TryGetProperty("slice", out JsonElement slice))
                slices["look/ui/" + frame.Name] = [.. slice.EnumerateArray().Select(s => s.GetSingle())];
    }

    private void ReadEffects(JsonElement effects)
    {
        foreach (JsonProperty effect in effects.EnumerateObject())
            pivots["look/effects/" + effect.Name] = Point(effect.Value.GetProperty("anchor"));
    }

    private void ReadField(JsonElement field)
    {
        foreach (JsonProperty picture in field.GetProperty("pictures").EnumerateObject())
            if (picture.Value.TryGetProperty("pivot", out JsonElement pivot))
                pivots[picture.Name.StartsWith("../", StringComparison.Ordinal)
                    ? "look/" + picture.Name[3..]
                    : "look/fields/" + picture.Name] =
                    Point(pivot);
    }

    private static (float, float) Point(JsonElement point) => (point[0].GetSingle(), point[1].GetSingle());
}
