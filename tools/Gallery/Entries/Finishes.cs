using Brix;
using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Gallery.Entries;

/// <summary>
/// One fight, as it is drawn and with what can be done to the finished picture. Life bars and numbers stay as they are.
/// </summary>
public sealed class Finishes : IEntries
{
    private static readonly (string Name, string Title, Func<OnePassSettings?> Make)[] Kinds =
    [
        ("off", "없음", () => null),
        ("bloom", "등불 번짐", () => Bloom()),
        ("bloom_alone", "번짐만", () => Bloom(s => s.BloomDebugView = true)),
        ("edges", "매끈한 윤곽", () => Plain(s => s.fxaa = OnePassSettings.Option.On)),
        ("aces", "ACES", () => Plain(s => s.tone = OnePassSettings.ToneMapper.ACES)),
        ("filmic", "필름", () => Plain(s => s.tone = OnePassSettings.ToneMapper.Filmic)),
        ("stylized", "그림", () => Plain(s => s.tone = OnePassSettings.ToneMapper.Stylized)),
        ("memory", "추억",
            () => Plain(s =>
            {
                s.colorAdjust = true;
                s.saturation = .25f;
                s.contrast = 1.1f;
                s.color = new(1.08f, 1, .86f);
                s.Vignette = true;
                s.VignettePower = .7f;
            })),
        ("hue", "꿈빛", () => Plain(s =>
        {
            s.hue = true;
            s._hue = .9f;
        })),
    ];

    public IEnumerable<IEntry> All => Kinds.Select(kind => new Page(kind.Name));

    /// <summary>Lanterns, the moon and sparks spill a little of their light.</summary>
    private static OnePassSettings Bloom(Action<OnePassSettings>? set = null)
    {
        OnePassSettings made = new()
        {
            BloomThreshold = .8f,
            BloomSoftThreshold = .1f,
            BloomIntensity = 1.3f,
            BloomBlurIterations = 7,
            BloomBlurRadius = .008f,
        };
        set?.Invoke(made);
        return made;
    }

    private static OnePassSettings Plain(Action<OnePassSettings> set)
    {
        OnePassSettings made = new() { bloom = false };
        set(made);
        return made;
    }

    private sealed class Page(string kind) : IEntry
    {
        public string Name => "finish " + kind;
        public (int Width, int Height) Size => (1080, 1500);

        public void Build(SceneObject canvas)
        {
            _ = new PostProcessOnePass(order: LifeSigns.BarOrder);
            FieldFights.Meadow.Build(() => new(0, Screen.Height * .3f, Screen.Width, Screen.Height * .62f));
            SceneObject volume = new("Volume");
            Cells(3, 96, 12, [.. Kinds.Select(k => Secondary(k.Title, () => Choose(volume, k.Make())))])
                .Padded(new(24, 0)).Pin(.5f, 1, 0, -24).Width(1080).Fitted(width: false).Under(canvas);
            Choose(volume, Kinds.First(k => k.Name == kind).Make());
        }

        private static void Choose(SceneObject on, OnePassSettings? settings)
        {
            on.Get<Volume>()?.DestroyNow();
            if (settings != null) on.Add<Volume>(v => v.settings = settings);
        }
    }
}
