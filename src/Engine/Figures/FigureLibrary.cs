using System.Numerics;

namespace Engine;

/// <summary>Figures, gear and clips by name, each read once. What can't be read is logged and stood in for.</summary>
public static class FigureLibrary
{
    private static readonly Dictionary<string, FigureData> figures = [];
    private static readonly Dictionary<string, Skeleton> skeletons = [];
    private static Dictionary<string, GearData>? gear;
    private static string[]? names;

    /// <summary>The names of all figures.</summary>
    public static IReadOnlyList<string> Names =>
        names ??= Content.Catalogue.Read("look/figures/list", json =>
            (string[])[.. json.EnumerateArray().Select(f => f.Text("name"))]) ?? [];

    public static IReadOnlyDictionary<string, GearData> Gear =>
        gear ??= Content.Catalogue.Read("look/figures/gear", json => FigureReader.Gear(json).ToDictionary(g => g.Name))
            ?? [];

    public static FigureData Figure(string name)
    {
        if (!figures.TryGetValue(name, out FigureData? figure))
            figures[name] = figure = Content.Catalogue.Read("look/figures/" + name, FigureReader.Figure)
                ?? StandIn(name);
        return figure;
    }

    public static Skeleton Skeleton(string name)
    {
        if (!skeletons.TryGetValue(name, out Skeleton? skeleton))
            skeletons[name] = skeleton = Content.Catalogue.Read("look/clips/" + name, FigureReader.Skeleton)
                ?? new([], new Dictionary<string, Clip>());
        return skeleton;
    }

    internal static void Reset()
    {
        figures.Clear();
        skeletons.Clear();
        gear = null;
        names = null;
    }

    /// <summary>A pattern as large as a monster.</summary>
    private static FigureData StandIn(string name) =>
        new(name, "blob", [new("body", -1, Vector2.Zero, 0, "", new("missing", new(16, 32), false, PartPictures.None))])
        {
            Scale = 4,
        };
}
