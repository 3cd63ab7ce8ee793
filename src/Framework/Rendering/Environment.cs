using Engine;

namespace Brix;

/// <summary>
/// How a place looks: what is behind it, the light over it, its shadows, its haze. An <see cref="EnvironmentOwner"/>
/// puts it in force.
/// </summary>
public sealed partial class Environment
{
    public enum BackgroundClear { None, Skybox, SolidColor }

    internal static Environment? current;

    /// <summary>The one applied last, or none.</summary>
    public static Environment? Current => current;

    public Material? skybox { get; set; }
    public Color backgroundColor { get; set; } = Color.White;
    public BackgroundClear background { get; set; } = BackgroundClear.Skybox;
    public Ambient ambient { get; set; } = new();
    public Shadow shadow { get; set; } = new();
    public Fog fog { get; set; } = new();
    public Lighting[] lightings { get; set; } = [];

    /// <summary>Puts only the haze in force and hands out the one before, so that it can be put back.</summary>
    public Fog ApplyFog()
    {
        Haze before = Atmosphere.Haze;
        fog.Apply();
        return new() { color = before.Color, limit = new(before.Start, before.End) };
    }
}
