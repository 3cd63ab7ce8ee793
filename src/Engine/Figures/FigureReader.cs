using System.Numerics;
using System.Text.Json;

namespace Engine;

/// <summary>Turns the files of figures, gear and clips into their descriptions.</summary>
internal static class FigureReader
{
    public static FigureData Figure(JsonElement json)
    {
        JsonElement[] parts = [.. json.GetProperty("parts").EnumerateArray()];
        string[] names = [.. parts.Select(p => p.Text("name"))];
        return new(json.Text("name"), json.Text("skeleton"), [.. parts.Select(p => Part(p, names))])
        {
            Role = json.Text("role"),
            FacesLeft = json.Text("faces") == "left",
            Scale = json.Number("scale", 1),
            Radius = json.Number("radius", .5f),
            Height = json.Number("height", 2),
            Attack = json.Text("attack", "attack"),
            Tempo = json.Number("tempo", 1),
            Stride = json.Number("stride", 1),
            Sockets = json.GetProperty("sockets").EnumerateObject().ToDictionary(
                s => s.Name, s =>
                    new FigureSocket(IndexOf(names, s.Value.Text("part")), s.Value.GetProperty("at").Point())),
        };
    }

    public static IEnumerable<GearData> Gear(JsonElement json) =>
        json.EnumerateObject().Select(g => new GearData(g.Name, g.Value.Text("slot"),
            g.Value.GetProperty("parts").EnumerateObject().ToDictionary(p => p.Name,
                p => new GearPart(Pictures(p.Value)!,
                    p.Value.TryGetProperty("at", out JsonElement at) ? at.Point() : null))));

    public static Skeleton Skeleton(JsonElement json) =>
        new([.. json.Items("order").Select(o => o.GetString()!)],
            json.GetProperty("clips").EnumerateObject().ToDictionary(c => c.Name, c => Clip(c.Name, c.Value)));

    private static FigurePart Part(JsonElement json, string[] names) =>
        new(json.Text("name"), IndexOf(names, json.Text("parent")), json.Point("at", Vector2.Zero),
            json.Number("angle"), json.Text("slot"), Pictures(json));

    private static PartPictures? Pictures(JsonElement json) =>
        json.TryGetProperty("picture", out JsonElement picture)
            ? new(picture.GetString()!, json.Point("pivot", Vector2.Zero), json.Flag("line"),
                json.TryGetProperty("pictures", out JsonElement others)
                    ? others.EnumerateObject().ToDictionary(o => o.Name, o => o.Value.GetString()!)
                    : PartPictures.None)
            : null;

    private static Clip Clip(string name, JsonElement json) =>
        new(name, json.Number("length"), json.Flag("loop"),
            [.. json.Items("events").Select(e => new ClipEvent(e[0].GetSingle(), e[1].GetString()!))],
            json.GetProperty("parts").EnumerateObject().ToDictionary(p => p.Name, p => Track(p.Value)))
        {
            Dissolve = json.TryGetProperty("dissolve", out JsonElement d) ? (d[0].GetSingle(), d[1].GetSingle()) : null,
        };

    private static PartTrack Track(JsonElement json) =>
        new(Keys(json, "move", 2), Keys(json, "scale", 2), Keys(json, "turn", 1), Keys(json, "aim", 1),
            [.. json.Items("picture").Select(k => new PictureKey(k[0].GetSingle(), k[1].GetString()!))]);

    private static ClipKey[] Keys(JsonElement json, string name, int numbers) => [.. json.Items(name).Select(k =>
    {
        string name = k.GetArrayLength() > numbers + 1 ? k[numbers + 1].GetString()! : "inOut";
        if (!Easing.TryGet(name, out Easing easing)) throw new JsonException($"There is no easing \"{name}\".");
        if (k[1].ValueKind == JsonValueKind.Null) return new ClipKey(k[0].GetSingle(), default, easing, IsRest: true);
        return new ClipKey(k[0].GetSingle(), new(k[1].GetSingle(), numbers == 2 ? k[2].GetSingle() : 0), easing);
    })];

    /// <summary>-1, the root, for none.</summary>
    private static int IndexOf(string[] names, string name)
    {
        int index = Array.IndexOf(names, name);
        return index >= 0 || name.Length == 0 ? index : throw new JsonException($"There is no part \"{name}\".");
    }
}
