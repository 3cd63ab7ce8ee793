using System.Numerics;
using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

/// <summary>
/// A band with a word or two that comes over the field, stays a moment and releases itself. It counts game time, drawn or not,
/// for the flow of the fields waits for it.
/// </summary>
internal sealed class Banner : BrixObject
{
    private const float Edge = .2f, HeightInField = .22f, Darkness = .82f;

    private CanvasGroup group = null!;
    private float age;

    public float Seconds { get; set; }
    public string? Sound { get; set; }

    /// <summary>A dark strip from side to side, between two golden threads.</summary>
    public static SceneObject Band(params ReadOnlySpan<SceneObject?> lines)
    {
        SceneObject band =
            Column(0,
                Box(Look.Color.Night0.WithAlpha(Darkness)).Cover(),
                Thread(),
                Column(Look.Space.Tight, lines).Padded(new(Look.Space.Edge, Look.Space.RowPad)),
                Thread())
            .Named("Band").Free().Fitted(width: false);
        RectTransform rect = band.Rect!;
        (rect.AnchorMin, rect.AnchorMax) = (new(0, 1 - HeightInField), new(1, 1 - HeightInField));
        (rect.Pivot, rect.SizeDelta, rect.AnchoredPosition) = (new(.5f, 1 - HeightInField), Vector2.Zero, Vector2.Zero);
        return band;

        static SceneObject Thread() => Box(Look.Color.Gold.WithAlpha(.6f)).Height(4);
    }

    /// <param name="caption">The line that <see cref="ItemFixed.SetText"/> fills; none for a banner without one.</param>
    public static SceneObject Make(float seconds, string? sound, SceneObject? heading, SceneObject? caption = null)
    {
        SceneObject banner = Band(heading?.Center(), caption?.Center()).Named("Banner");
        banner.Add<ItemFixed>(item => item.text = caption?.Get<Label>());
        banner.Add<Banner>(b => (b.group, b.Seconds, b.Sound) = (banner.Add<CanvasGroup>(g => g.Alpha = 0), seconds, sound));
        return banner;
    }

    public override void Initialize()
    {
        base.Initialize();
        if (Object.Get<ItemFixed>()!.text is { Text: "" } empty) empty.Object.Active = false;
        if (Sound is not null) Audio.Play(Sound);
    }

    protected override void OnFrame(float delta)
    {
        age += delta;
        float coming = MathF.Min(1, age / Edge);
        group.Alpha = Math.Clamp(MathF.Min(coming, (Seconds - age) / Edge), 0, 1);
        Transform.LocalScale = new(1, .6f + .4f * Easing.Back.At(coming), 1);
        if (age >= Seconds) Release();
    }
}
