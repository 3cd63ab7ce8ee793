/*
 * Tests the content build from sources to output: what is made again, what the catalogue says, how
 * faults are reported and how pictures are packed. Each test gets a temporary folder with a small
 * valid content, changes it through Write or File.Delete, and calls Build, often several times.
 * Build makes a new Builder each time, so what one build knows of the last comes from the output
 * folder. Only the packer test works without a build.
 */
using System.Text.Json;
using ContentBuild.Files;
using ContentBuild.Pictures;

namespace ContentBuild.Tests;

public sealed class BuilderTests : IDisposable
{
    /// <summary>
    /// A valid picture with one plain colour, so that a test can change its content by replacing
    /// the colour alone.
    /// </summary>
    private const string Square = """<svg width="10" height="10" viewBox="0 0 10 10"><path d="M0 0 L10 0 L10 10 L0 10 Z" fill="#FF0000"/></svg>""";

    private readonly DirectoryInfo root = Directory.CreateTempSubdirectory("content");

    private string Content => Path.Combine(root.FullName, "content");
    private string Output => Path.Combine(root.FullName, "out");

    public BuilderTests()
    {
        // The slice has four different numbers, so the catalogue test would notice if they were
        // mixed up. The sound is mere text, which is enough because these builds don't need to
        // play it.
        Write("look/tokens.json", """{ "frames": { "panel": { "size": [10, 10], "slice": [1, 2, 3, 4] } } }""");
        Write("look/ui/panel.svg", Square);
        Write("look/effects/hit.svg", Square);
        Write("sound/press.ogg", "sound");
    }

    public void Dispose() => root.Delete(recursive: true);

    [Fact]
    public void Only_what_changed_is_made_again()
    {
        Report first = Build();
        // The first build has to make everything without a fault; otherwise the zero that follows
        // would prove little.
        Assert.Equal((first.Total, 0), (first.Made, first.Faults.Count));
        Assert.Equal(0, Build().Made);

        Write("look/effects/hit.svg", Square.Replace("FF0000", "00FF00"));
        Assert.Equal(1, Build().Made);

        // The source is unchanged here, so this shows that a missing output is noticed as well as
        // a changed source.
        File.Delete(Path.Combine(Output, "sound/press.ogg"));
        Assert.Equal(1, Build().Made);
    }

    [Fact]
    public void The_catalogue_follows_the_sources()
    {
        Build();
        using (JsonDocument list = Catalogue())
        {
            JsonElement panel = list.RootElement.GetProperty("sprites").GetProperty("look/ui/panel");
            Assert.Equal("interface", panel.GetProperty("page").GetString());
            Assert.Equal([1f, 2, 3, 4], panel.GetProperty("slice").EnumerateArray().Select(s => s.GetSingle()));
            Assert.Equal("sound/press.ogg",
                list.RootElement.GetProperty("files").GetProperty("sound/press").GetProperty("path").GetString());
        }

        // When a source goes, both its catalogue entry and its output must go, or the game could
        // still find the old sound.
        File.Delete(Path.Combine(Content, "sound/press.ogg"));
        Build();
        using (JsonDocument list = Catalogue())
            Assert.False(list.RootElement.GetProperty("files").TryGetProperty("sound/press", out _));
        Assert.False(File.Exists(Path.Combine(Output, "sound/press.ogg")));
    }

    [Fact]
    public void A_state_cut_short_by_a_crash_makes_everything_anew()
    {
        Report first = Build();
        // JSON that breaks off inside a name can't be parsed. The build must neither throw nor
        // trust the remains, but make as much as the first time.
        File.WriteAllText(Path.Combine(Output, "state.json"), "{\"atlas");
        Assert.Equal(first.Made, Build().Made);
    }

    [Theory]
    [InlineData("<svg width=\"4\" height=\"4\">\n<text>a</text></svg>", 2,
        "<text> is not drawn: use only path, linearGradient and radialGradient.")]
    [InlineData("<svg width=\"4\" height=\"4\">\n\n<path d=\"M0 0 l4 4\"/></svg>", 3,
        "\"l\" in a path is not drawn: use only absolute M L C Z.")]
    [InlineData("<svg width=\"4\" height=\"4\">\n<path d=\"M0 0 L4 4\" fill=\"url(#g)\"/></svg>", 2,
        "There is no gradient \"g\" above this path.")]
    [InlineData("<svg width=\"4\" height=\"4\">\n<path d=\"M0 0 L4 4\" fill=\"red\"/></svg>", 2,
        "\"red\" is no colour: write #RRGGBB.")]
    [InlineData("<svg width=\"4\" height=\"4\" viewBox=\"0 0 8 8\"></svg>", 1,
        "The viewBox must be \"0 0 4 4\", as large as the picture.")]
    [InlineData("<svg height=\"4\"></svg>", 1, "The picture needs a width and a height.")]
    public void A_fault_names_file_and_line_and_the_next_build_tries_again(string svg, int line, string text)
    {
        Write("look/ui/wrong.svg", svg);
        // The second round changes nothing in the sources. It shows that a failed picture isn't
        // recorded as done, which would hide the fault from the next build.
        for (int i = 0; i < 2; i++)
        {
            Fault fault = Assert.Single(Build().Faults);
            Assert.Equal(
                $"{Path.Combine(Content, "look/ui/wrong.svg")}({line}): error CONTENT: {text}", fault.ToString());
            // The stamp stands only for a build without faults: it is absent in both rounds and
            // there again once the wrong picture is deleted.
            Assert.False(File.Exists(Path.Combine(Output, Builder.Stamp)));
        }

        File.Delete(Path.Combine(Content, "look/ui/wrong.svg"));
        Assert.Empty(Build().Faults);
        Assert.True(File.Exists(Path.Combine(Output, Builder.Stamp)));
    }

    [Fact]
    public void A_broken_description_is_reported_once_with_its_line()
    {
        // The stray word is on the third line, which is the line expected below. Single also makes
        // sure that several steps don't each report the same description.
        Write("look/figures/dew.json", "{\n \"name\": \"dew\",\n oops }");
        Fault fault = Assert.Single(Build().Faults);
        Assert.Equal(3, fault.Line);
        Assert.StartsWith("This is no readable JSON: ", fault.Text);
    }

    [Fact]
    public void A_figure_that_names_a_missing_picture_is_a_fault()
    {
        Write("look/figures/dew/body.svg", Square);
        Write("look/figures/dew.json", """
            { "parts": [
              { "name": "body", "picture": "dew/body" },
              { "name": "face", "picture": "dew/body", "pictures": { "open": "dew/face_open" } }
            ] }
            """);
        Fault fault = Assert.Single(Build().Faults);
        Assert.Equal((3, "There is no picture \"look/figures/dew/face_open.svg\"."), (fault.Line, fault.Text));
    }

    [Fact]
    public void Boxes_on_a_page_never_overlap()
    {
        var packer = new Packer(300);
        // The fixed seed repeats the same boxes in each run, so a failure can be reproduced.
        var random = new Random(1);
        var taken = new HashSet<(int, int)>();
        for (int i = 0; i < 200; i++)
        {
            int width = random.Next(1, 60), height = random.Next(1, 60);
            (int x, int y) = packer.Add(width, height);
            // The height is read after Add, since the page may have grown for this box.
            Assert.True(x + width <= 300 && y + height <= packer.Height);
            // Walks the box pixel by pixel: with width 3, at = 4 is column 1 of row 1. Add returns
            // false for a pixel that an earlier box has taken.
            for (int at = 0; at < width * height; at++) Assert.True(taken.Add((x + at % width, y + at / width)));
        }
    }

    [Theory]
    [InlineData(.5f)]
    [InlineData(.75f)]
    [InlineData(1)]
    public void A_picture_s_smallest_copy_takes_no_colour_from_its_neighbours(float scale)
    {
        const int smallest = 4;
        // Thirty sizes, each with a height unlike its width, give boxes whose edges fall on many
        // different fractions when shrunk.
        for (int size = 1; size <= 30; size++)
            Write($"look/ui/{size}.svg", $"""<svg width="{size}" height="{size + 3}"></svg>""");
        Build();
        using JsonDocument list = Catalogue();
        // Edges are x, y, width and height, brought to the pixels of the smallest copy: at scale
        // 1, x = 40 and width 10 become 10 and 2.5.
        float[][] boxes = [.. list.RootElement.GetProperty("sprites").EnumerateObject()
            .Where(sprite => sprite.Value.GetProperty("page").GetString() == "interface")
            .Select(sprite => sprite.Value.GetProperty("box").EnumerateArray()
                .Select(edge => edge.GetSingle() * scale / smallest).ToArray())];

        // The 30 pictures and the panel from the constructor; an empty or short list would let the
        // loop below pass without testing much.
        Assert.Equal(31, boxes.Length);
        // A box always meets itself, so exactly one match means no neighbour. Both axes must meet,
        // as boxes side by side share rows. With start 10 and width 2.5, pixels 9 to 12 are read:
        // a neighbour that starts at 12 counts, one that starts at 13 doesn't.
        foreach (float[] box in boxes) Assert.Single(boxes, other => Reads(box, other, 0) && Reads(box, other, 1));

        // What lies between the middles of two pixels is a mixture of both.
        static bool Reads(float[] box, float[] other, int axis) =>
            MathF.Floor(box[axis] - .5f) < MathF.Ceiling(other[axis] + other[axis + 2])
            && MathF.Ceiling(box[axis] + box[axis + 2] - .5f) >= MathF.Floor(other[axis]);
    }

    private Report Build() =>
        new Builder([new AtlasStep(), new LooseStep(), new ReferenceStep(), new FileStep()]).Run(Content, Output);

    private JsonDocument Catalogue() => JsonDocument.Parse(File.ReadAllText(Path.Combine(Output, "catalogue.json")));

    /// <summary>
    /// Takes a path relative to the content folder, makes missing folders and overwrites, so the
    /// same call adds a source or changes it.
    /// </summary>
    private void Write(string path, string text)
    {
        string full = Path.Combine(Content, path);
        Directory.CreateDirectory(Path.GetDirectoryName(full)!);
        File.WriteAllText(full, text);
    }
}
