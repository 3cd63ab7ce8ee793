using Brix;
using Engine;

namespace Gallery.Entries;

/// <summary>
/// Looks of a place over the same fight: dusk on the figures, and haze that swallows what stands far away.
/// </summary>
public sealed class Places : IEntries
{
    public IEnumerable<IEntry> All =>
    [
        new Page("dusk", Place.Dusk("#8F8FD0", "#201850")),
        new Page("haze", Place.Haze("#7A5C9E", .75f)),
        new Page("sun", new(), Shine),
    ];

    /// <summary>The sun of a stage: figures are lit from the upper left, by a ramp from violet to warm white.</summary>
    private static void Shine()
    {
        Texture ramp = new(32, 1, name: "ramp");
        new Brix.Environment.Lighting
        {
            tex = ramp,
            ramp = new((0, Color.FromHex("#5A4A9C")), (.5f, Color.FromHex("#A08CC4")),
                (.68f, Color.White), (1, Color.FromHex("#FFF8E0"))),
        }.ApplyTexture();
        Material lit = new(Shader.Find("lit"));
        lit.Set("_Ramp", ramp);
        foreach (FigureRenderer figure in Scenes.Roots.SelectMany(r => r.GetAllBelow<FigureRenderer>(inactive: true)))
            figure.SharedMaterial = lit;
        SceneObject sun = new("Sun");
        sun.Transform.LocalEulerAngles = new(35, 70, 0);
        sun.Add<EnvironmentLight>(l => l.mainLight = sun.Add<Light>());
    }

    private sealed class Page(string look, Brix.Environment environment, Action? more = null) : IEntry
    {
        public string Name => "place " + look;
        public (int Width, int Height) Size => (1080, 1300);

        public void Build(SceneObject canvas)
        {
            FieldFights.Meadow.Build(canvas);
            new SceneObject("Place").Add<EnvironmentOwner>(o => o.environment = environment);
            more?.Invoke();
        }
    }
}
