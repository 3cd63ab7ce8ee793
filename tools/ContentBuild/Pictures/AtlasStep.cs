using System.Text.Json.Nodes;

namespace ContentBuild.Pictures;

/// <summary>
/// Draws the pictures into atlas pages at three scales. All have the same layout, so that a sprite's place holds for
/// each and the program may change from one to another at any time.
/// </summary>
public sealed class AtlasStep : IStep
{
    private const int LongestSide = 4096, WidthStep = 64, Margin = 8, WhiteSize = 4;
    private static readonly (string Suffix, float Scale)[] scales = [("small", .5f), ("medium", .75f), ("large", 1)];

    private sealed record Picture(string Key, SourceFile File);

    private sealed record Placed(Picture Picture, Drawing Drawing, int X, int Y);

    private sealed record Layout(int Width, int Height, (int X, int Y) White, Placed[] Placed);

    public IEnumerable<Product> Plan(Source source)
    {
        SourceFile[] notes = [.. source.Below("look/", ".json").Where(PictureNotes.IsSource)];
        return source.Below("look/", ".svg")
            .SelectMany(Pictures)
            .GroupBy(p => p.Page, p => p.Picture)
            .Select(page => new Product("atlas " + page.Key, [.. page.Select(p => p.File), .. notes], output =>
                Make(page.Key, [.. page], notes, output)));
    }

    private static IEnumerable<(string Page, Picture Picture)> Pictures(SourceFile file)
    {
        if (PagePlan.PageOf(file.Key) is { } page) yield return (page, new(file.Key, file));
        if (PagePlan.CopyOf(file.Key) is { } copy) yield return (copy.Page, new(copy.Key, file));
    }

    private static void Make(string name, Picture[] pictures, SourceFile[] noteFiles, Output output)
    {
        var notes = new PictureNotes(noteFiles);
        (Picture Picture, Drawing Drawing)[] drawn = [.. Read(pictures, output)
            .OrderByDescending(p => p.Drawing.Height)
            .ThenByDescending(p => p.Drawing.Width)
            .ThenBy(p => p.Picture.Key, StringComparer.Ordinal)];
        (int width, int height, (int whiteX, int whiteY), Placed[] placed) = Smallest(drawn)
            ?? throw new FaultException(pictures[0].File, 1,
                $"The atlas page \"{name}\" is over {LongestSide} px a side: "
                + "plan a second page for some of its pictures.");

        var files = new JsonArray();
        foreach ((string suffix, float scale) in scales)
        {
            var page = new Page((int)(width * scale), (int)(height * scale));
            page.FillWhite((int)(whiteX * scale), (int)(whiteY * scale), (int)(WhiteSize * scale));
            Parallel.ForEach(placed, p => page.Draw(p.Drawing, (int)(p.X * scale), (int)(p.Y * scale), scale));
            string path = $"pictures/{name}_{suffix}.page";
            using (FileStream to = output.Create(path)) page.Save(to);
            files.Add(new JsonObject { ["scale"] = scale, ["path"] = path });
        }
        output.Add("pages", name, new JsonObject
        {
            ["size"] = new JsonArray(width, height),
            ["white"] = new JsonArray(whiteX + WhiteSize / 2, whiteY + WhiteSize / 2),
            ["files"] = files,
        });
        foreach (Placed p in placed) output.Add("sprites", p.Picture.Key, Entry(name, p, notes));
    }

    /// <summary>
    /// Tries every width, for empty room costs as much memory as pictures. Null if none gives a page.
    /// </summary>
    private static Layout? Smallest((Picture Picture, Drawing Drawing)[] drawn) =>
        Enumerable.Range(1, LongestSide / WidthStep)
            .Select(steps => steps * WidthStep)
            .Where(width => drawn.All(p => Aligned(p.Drawing.Width) + 2 * Margin <= width))
            .Select(width => Arrange(drawn, width))
            .Where(layout => layout.Height <= LongestSide)
            .MinBy(layout => layout.Width * layout.Height);

    private static Layout Arrange((Picture Picture, Drawing Drawing)[] drawn, int width)
    {
        var packer = new Packer(width - Margin);
        (int X, int Y) white = Add(packer, WhiteSize, WhiteSize);
        var placed = new List<Placed>();
        foreach ((Picture picture, Drawing drawing) in drawn)
        {
            (int x, int y) = Add(packer, drawing.Width, drawing.Height);
            placed.Add(new(picture, drawing, x, y));
        }
        return new(width, packer.Height + Margin, white, [.. placed]);
    }

    private static IEnumerable<(Picture Picture, Drawing Drawing)> Read(Picture[] pictures, Output output)
    {
        var drawings = new Drawing?[pictures.Length];
        var faults = new Fault?[pictures.Length];
        Parallel.For(0, pictures.Length, i =>
        {
            try { drawings[i] = DrawingReader.Read(pictures[i].File); }
            catch (FaultException e) { faults[i] = e.Fault; }
        });
        foreach (Fault? fault in faults) if (fault != null) output.Fault(fault);
        return pictures.Zip(drawings).Where(p => p.Second != null).Select(p => (p.First, p.Second!));
    }

    /// <summary>Boxes start and end on every fourth pixel, which is a whole one at each scale.</summary>
    private static (int X, int Y) Add(Packer packer, float width, float height)
    {
        (int x, int y) = packer.Add(Aligned(width) + Margin, Aligned(height) + Margin);
        return (x + Margin, y + Margin);
    }

    private static int Aligned(float length) => ((int)MathF.Ceiling(length) + 3) & ~3;

    private static JsonObject Entry(string page, Placed p, PictureNotes notes)
    {
        var entry = new JsonObject
        {
            ["page"] = page,
            ["box"] = new JsonArray(p.X, p.Y, p.Drawing.Width, p.Drawing.Height),
        };
        if (notes.Pivot(p.Picture.File.Key) is { } pivot) entry["pivot"] = new JsonArray(pivot.X, pivot.Y);
        if (notes.Slice(p.Picture.File.Key) is { } slice)
            entry["slice"] = new JsonArray([.. slice.Select(s => JsonValue.Create(s))]);
        return entry;
    }
}
