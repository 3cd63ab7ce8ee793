using System.Numerics;
using Brix;

namespace Engine;

/// <summary>Painted: pictures keep their own colours. Flat: one colour multiplies all of them.</summary>
public enum AmbientMode { Painted, Flat }

/// <summary>Haze over what stands far from the camera: none before the start, all of it from the end on.</summary>
public readonly record struct Haze(bool Enabled, Color Color, float Start, float End);

/// <summary>What lies over the figures and props of the world, and behind them: sky, light, shadows, haze.</summary>
public static class Atmosphere
{
    /// <summary>Fills the picture of cameras that begin with the sky.</summary>
    public static Material? Sky { get; set; }

    public static AmbientMode AmbientMode { get; set; }
    public static Color Ambient { get; set; } = Color.White;

    /// <summary>The colour of shadows on the ground; its alpha says how far it replaces their own.</summary>
    public static Color ShadowColor { get; set; }

    public static Haze Haze { get; set; }

    /// <summary>The light on a place as a camera sees it, and the haze before it.</summary>
    internal static (Color Tint, Color Haze) At(Vector3 place, Camera camera)
    {
        Color tint = AmbientMode == AmbientMode.Flat ? Ambient.WithAlpha(1) : Color.White;
        if (!Haze.Enabled) return (tint, Color.Clear);
        float away = Vector3.Dot(place - camera.Transform.Position, camera.Transform.Forward),
            depth = Haze.End - Haze.Start;
        float share = depth > 0 ? Math.Clamp((away - Haze.Start) / depth, 0, 1) : away >= Haze.End ? 1 : 0;
        return (tint, Haze.Color.WithAlpha(Haze.Color.A * share));
    }

    /// <summary>One colour painted over another, as a single one that does the same.</summary>
    internal static Color Over(Color below, Color above)
    {
        if (below.A <= 0) return above;
        if (above.A <= 0) return below;
        float rest = below.A * (1 - above.A), all = rest + above.A;
        return new((below.R * rest + above.R * above.A) / all,
            (below.G * rest + above.G * above.A) / all, (below.B * rest + above.B * above.A) / all, all);
    }

    internal static void Reset()
    {
        Sky = null;
        AmbientMode = AmbientMode.Painted;
        Ambient = Color.White;
        Haze = default;
        ShadowColor = Color.Clear;
    }
}
