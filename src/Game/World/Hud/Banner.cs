using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

/// <summary>
/// A band with a word or two that comes over the field, stays a moment and releases itself.
/// It counts game time, drawn or not, for the flow of the fields waits for it.
/// </summary>
internal sealed class Banner : BrixObject
{
    private const float Edge = .2f, Width = 760, Darkness = .88f;

    /// <summary>Below the fighters, and below the rewards that a win shows under the stage chip.</summary>
    private const float HeightInField = .78f;

    /// <summary>
    /// In a broad window the rewards are in front of the field, and the banner between them and the fighters.
    /// </summary>
    private const float HeightWhenBroad = .68f;

    /// <summary>Above a sheet little room is left below the fighters. Its words stay legible.</summary>
    private const float SizeAboveSheet = .77f;

    private CanvasGroup group = null!;
    private float age, gaveWay = float.PositiveInfinity;

    public float Seconds { get; set; }
    public string? Sound { get; set; }

    /// <summary>A dark strip over the field, narrow enough to stay clear of the side buttons.</summary>
    /// <param name="height">Where it stands: 0 at the top of the field, 1 at its foot.</param>
    public static SceneObject Band(float height, params ReadOnlySpan<SceneObject?> lines) =>
        Panel(
            Thread(),
            Column(Look.Space.Tight, lines),
            Thread())
        .With<Image>(frame =>
        {
            frame.Paint = Look.Color.Night0;
            frame.Color = Color.White.WithAlpha(Darkness);
            frame.Hit = false;
        })
        .Named("Band").Width(Width).Pin(.5f, height).Fitted(width: false);

    /// <param name="caption">
    /// The line that <see cref="ItemFixed.SetText"/> fills; none for a banner without one.
    /// </param>
    public static SceneObject Make(float seconds, string? sound, SceneObject? heading, SceneObject? caption = null)
    {
        SceneObject banner = Band(HeightInField, heading?.Center(), caption?.Center()).Named("Banner");
        banner.Add(new ItemFixed { text = caption?.Get<Label>() });
        banner.Add(new Banner { group = banner.Add(new CanvasGroup { Alpha = 0 }), Seconds = seconds, Sound = sound });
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
        float size = Place();
        float end = MathF.Min(Seconds, gaveWay + Edge);
        group.Alpha = Math.Clamp(MathF.Min(coming, (end - age) / Edge), 0, 1);
        Transform.LocalScale = new(size, size * (.6f + .4f * Easing.Back.At(coming)), 1);
        if (age >= Seconds) Release();
    }

    /// <summary>A sheet may open or close while it stands. Gives the size that it has there.</summary>
    private float Place()
    {
        float behind = MainScreen.BehindSheet;
        // Above a sheet there is room for one, and a toast answers a press.
        if (behind > 0 && Toast.IsShown) gaveWay = MathF.Min(gaveWay, age);
        if (behind > 0) Object.Pin(.5f, 1, 0, -behind - Look.Space.Tight);
        else Object.Pin(.5f, MainScreen.IsBroad ? HeightWhenBroad : HeightInField);
        return behind > 0 ? SizeAboveSheet : 1;
    }

    private static SceneObject Thread() => Box(Look.Color.Gold.WithAlpha(.6f)).Height(4);
}
