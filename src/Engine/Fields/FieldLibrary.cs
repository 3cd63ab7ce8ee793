using System.Numerics;
using System.Text.Json;
using Brix;

namespace Engine;

/// <summary>Reads fields, each once.</summary>
public static class FieldLibrary
{
    private const string Folder = "look/fields/";
    private static readonly Dictionary<string, FieldData> fields = [];

    /// <summary>A field by its name, as "meadow", or the title's diorama: "../title/title".</summary>
    public static FieldData Find(string name)
    {
        if (!fields.TryGetValue(name, out FieldData? field))
            fields[name] = field = Content.Catalogue.Read(Key(name), Read) ?? Empty(name);
        return field;
    }

    internal static void Reset() => fields.Clear();

    /// <summary>Names are paths seen from the fields' folder.</summary>
    private static string Key(string name) =>
        name.StartsWith("../", StringComparison.Ordinal) ? "look/" + name[3..] : Folder + name;

    private static FieldData Read(JsonElement json)
    {
        Dictionary<string, FieldPicture> pictures =
            json.GetProperty("pictures").EnumerateObject().ToDictionary(p => p.Name, p =>
                new FieldPicture(Key(p.Name), p.Value.Number("height"), p.Value.Number("shadow")));
        FieldPicture Picture(JsonElement owner, string name = "picture") => pictures[owner.Text(name)];
        JsonElement thread = json.GetProperty("thread");
        return new(json.Text("name"), json.Text("title"))
        {
            Horizon = json.Number("horizon"),
            Sky = Picture(json, "sky"),
            Hills = Picture(json, "hills"),
            Table = Picture(json, "table"),
            Thread = Color.FromHex(thread.Text("color")).WithAlpha(thread.Number("alpha", 1)),
            ThreadWidth = thread.Number("width", 2),
            Hanging = [.. json.Items("hang").Select(h =>
                new HangingPiece(Picture(h), h.GetProperty("at").Point(), h.Number("scale", 1),
                h.Text("picture") is "common/moon"
                    || h.Text("picture").EndsWith("chandelier", StringComparison.Ordinal)))],
            Ground = [.. json.Items("ground").Select(g => pictures[g.GetString()!])],
            Plate = json.TryGetProperty("plate", out JsonElement plate)
                ? new(plate.GetProperty("at").Point(), plate.GetProperty("size").Point(), plate.Number("slope"))
                : null,
            Props = [.. json.Items("props").Select(p =>
                new FieldProp(Picture(p), Place(p), p.Number("scale", 1), p.Number("spin"), Breathing(p)))],
            Lights =
            [
                .. json.Items("lights").Select(l => new FieldLight(Place(l), l.Number("radius"), l.Number("glow", 1))),
            ],
            Flies = [.. json.Items("flies").Select(f => new FieldFly(Place(f), f.Number("size", 1)))],
            Lots = [.. json.Items("places").Select(l =>
                new FieldLot(l.Text("name"), Place(l), l.Number("size"),
                    [.. l.Items("pictures").Select(p => pictures[p.GetString()!])]))],
        };
    }

    private static Vector3 Place(JsonElement json) =>
        FieldData.ToWorld(json.Number("x"), json.Number("z"), json.Number("y"));

    private static Breath? Breathing(JsonElement json) =>
        json.TryGetProperty("breathe", out JsonElement b)
            ? new(b[0].GetSingle(), b[1].GetSingle(), b[2].GetSingle())
            : null;

    private static FieldData Empty(string name)
    {
        var missing = new FieldPicture(Key(name), 0, 0);
        return new(name, name) { Sky = missing, Hills = missing, Table = missing };
    }
}
