using Brix;
using Brix.Kit;
using Engine;

namespace Gallery.Entries;

/// <summary>Looks of a place over the same fight: dusk on the figures, and haze that swallows what stands far away.</summary>
public sealed class Places : IEntries
{
    public IEnumerable<IEntry> All =>
    [
        new Page("dusk", new()
        {
            ambient = new() { enable = true, color = Color.FromHex("#8F8FD0") },
            shadow = new() { color = Color.FromHex("#201850") },
        }),
        new Page("haze", new()
        {
            fog = new() { enable = true, color = Color.FromHex("#7A5C9E").WithAlpha(.75f), limit = new(57, 65) },
        }),
    ];

    private sealed class Page(string look, Brix.Environment environment) : IEntry
    {
        public string Name => "place " + look;
        public (int Width, int Height) Size => (1080, 1300);

        public void Build(SceneObject canvas)
        {
            FieldFights.Meadow.Build(canvas);
            new SceneObject("Place").Add<EnvironmentOwner>(o => o.environment = environment);
        }
    }
}
