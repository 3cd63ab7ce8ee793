using System.Globalization;
using System.Xml;
using SkiaSharp;

namespace ContentBuild.Pictures;

/// <summary>
/// Reads the part of SVG that the project's pictures use: paths with absolute M L C Z, fill, opacity and round-joined
/// strokes, linear and radial gradients. Anything else is a fault, for it would be drawn wrong in silence.
/// </summary>
public sealed class DrawingReader
{
    private readonly SourceFile file;
    private readonly XmlReader xml;
    private readonly Dictionary<string, Gradient> gradients = [];
    private readonly List<Shape> shapes = [];

    private DrawingReader(SourceFile file, XmlReader xml)
    {
        this.file = file;
        this.xml = xml;
    }

    public static Drawing Read(SourceFile file)
    {
        using XmlReader xml = XmlReader.Create(file.FullPath,
            new() { IgnoreWhitespace = true, IgnoreComments = true, DtdProcessing = DtdProcessing.Prohibit });
        var reader = new DrawingReader(file, xml);
        try { return reader.Read(); }
        catch (XmlException e) { throw new FaultException(file, e.LineNumber, e.Message); }
    }

    private Drawing Read()
    {
        if (xml.MoveToContent() != XmlNodeType.Element || xml.Name != "svg")
            throw Fault("The picture must start with <svg>.");
        float width = Number("width"), height = Number("height");
        if (width <= 0 || height <= 0) throw Fault("The picture needs a width and a height.");
        string box = string.Create(CultureInfo.InvariantCulture, $"0 0 {width} {height}");
        if (xml.GetAttribute("viewBox") is { } given && given != box)
            throw Fault($"The viewBox must be \"{box}\", as large as the picture.");
        while (xml.Read())
        {
            if (xml.NodeType != XmlNodeType.Element) continue;
            switch (xml.Name)
            {
                case "defs": break;
                case "path": shapes.Add(ReadShape()); break;
                case "linearGradient" or "radialGradient": ReadGradient(); break;
                default: throw Fault($"<{xml.Name}> is not drawn: use only path, linearGradient and radialGradient.");
            }
        }
        return new(width, height, shapes);
    }

    private Shape ReadShape()
    {
        if (xml.GetAttribute("transform") != null) throw Fault("A transform is not drawn: move the points instead.");
        string data = xml.GetAttribute("d") ?? throw Fault("The path has no d.");
        int wrong = data.AsSpan().IndexOfAnyExcept("MLCZ0123456789.- \n");
        if (wrong >= 0) throw Fault($"\"{data[wrong]}\" in a path is not drawn: use only absolute M L C Z.");
        SKPath path = SKPath.ParseSvgPathData(data) ?? throw Fault("The path can't be read.");
        float opacity = Number("fill-opacity", 1);
        return new(path, ReadInk("fill", opacity), ReadInk("stroke", opacity), Number("stroke-width", 1));
    }

    private Ink? ReadInk(string name, float opacity)
    {
        string? text = xml.GetAttribute(name);
        if (text is null && name == "fill") return new(Faded(SKColors.Black, opacity));
        if (text is null or "none") return null;
        if (!text.StartsWith("url(#", StringComparison.Ordinal)) return new(Faded(Color(text), opacity));
        string id = text[5..^1];
        return gradients.TryGetValue(id, out Gradient? gradient)
            ? new(Faded(SKColors.White, opacity), gradient)
            : throw Fault($"There is no gradient \"{id}\" above this path.");
    }

    private void ReadGradient()
    {
        string id = xml.GetAttribute("id") ?? throw Fault("The gradient has no id.");
        if (xml.GetAttribute("gradientUnits") != "userSpaceOnUse")
            throw Fault("A gradient must be in userSpaceOnUse: all of a picture has one light.");
        bool radial = xml.Name == "radialGradient";
        SKPoint from = radial ? new(Number("cx"), Number("cy")) : new(Number("x1"), Number("y1"));
        SKPoint to = radial ? from : new(Number("x2"), Number("y2"));
        float radius = radial ? Number("r") : 0;
        var colors = new List<SKColor>();
        var offsets = new List<float>();
        int depth = xml.IsEmptyElement ? int.MaxValue : xml.Depth;
        while (depth != int.MaxValue && xml.Read() && xml.Depth > depth)
        {
            if (xml.NodeType != XmlNodeType.Element) continue;
            if (xml.Name != "stop") throw Fault($"<{xml.Name}> does not belong into a gradient.");
            offsets.Add(Number("offset"));
            colors.Add(Faded(Color(xml.GetAttribute("stop-color") ?? "#000000"), Number("stop-opacity", 1)));
        }
        if (colors.Count == 0) throw Fault($"The gradient \"{id}\" has no stops.");
        gradients[id] = new(from, to, radius, [.. colors], [.. offsets]);
    }

    private float Number(string name, float missing = 0)
    {
        string? text = xml.GetAttribute(name);
        if (text is null) return missing;
        return float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number)
            ? number
            : throw Fault($"{name} \"{text}\" is no number.");
    }

    private SKColor Color(string text) =>
        text.StartsWith('#') && SKColor.TryParse(text, out SKColor color)
            ? color
            : throw Fault($"\"{text}\" is no colour: write #RRGGBB.");

    private static SKColor Faded(SKColor color, float opacity) =>
        color.WithAlpha((byte)(color.Alpha * Math.Clamp(opacity, 0, 1) + .5f));

    private FaultException Fault(string text) => new(file, ((IXmlLineInfo)xml).LineNumber, text);
}
