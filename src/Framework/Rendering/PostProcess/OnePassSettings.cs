using System.Numerics;
using Engine;

namespace Brix;

/// <summary>What is done to a finished picture of the world.</summary>
public sealed class OnePassSettings
{
    /// <summary>Where the switch for smooth edges comes from.</summary>
    public enum Option { Off, On, UserSetting }

    public enum ToneMapper { NONE, ACES, Filmic, Stylized }

    /// <summary>Smooth edges: how much contrast calls for it, and how hard the edge stays.</summary>
    public readonly record struct FXAA(bool enable, float threshold, float sharpness);

    /// <summary>
    /// How many shades of each colour a look-up table has; it is a strip of squares, one for each blue.
    /// </summary>
    public const int ColorsAmount = 32;

    private static FXAA userFxaa;

    /// <summary>The player's own choice.</summary>
    public static FXAA UserFxaa
    {
        get => userFxaa;
        set
        {
            userFxaa = value;
            PostProcessorPass.updateValue = true;
        }
    }

    public Option fxaa { get; set; } = Option.UserSetting;
    public float fxaa_threshold { get; set; } = .8f;
    public float fxaa_sharpness { get; set; } = 8;

    public bool bloom { get; set; } = true;
    public Color BloomColor { get; set; } = Color.White;

    /// <summary>How far one blur reaches, as a part of the picture's width.</summary>
    public float BloomBlurRadius { get; set; } = .002f;
    public float BloomBlurTextureResolutionDivider { get; set; } = 5;
    public int BloomBlurIterations { get; set; } = 3;
    public float FilterTextureResolutionDivider { get; set; } = 4;
    public float BloomIntensity { get; set; } = .35f;

    /// <summary>How bright a place must be to bloom.</summary>
    public float BloomThreshold { get; set; }

    /// <summary>How softly it begins, as a part of the threshold.</summary>
    public float BloomSoftThreshold { get; set; }

    /// <summary>Shows the bloom alone.</summary>
    public bool BloomDebugView { get; set; }

    public float ExposureIntensity { get; set; }
    public Texture? ExposureTexture { get; set; }
    public ToneMapper tone { get; set; }
    public Texture? LUT { get; set; }
    public float LUTIntensity { get; set; }

    public bool hue { get; set; }

    /// <summary>In radians around the circle of colours.</summary>
    public float _hue { get; set; }

    public bool colorAdjust { get; set; }
    public Color color { get; set; } = Color.White;
    public float brightness { get; set; }
    public float contrast { get; set; } = 1;
    public float saturation { get; set; } = 1;

    public bool Vignette { get; set; }
    public float VignettePower { get; set; } = .5f;

    /// <summary>From the middle of the picture, in parts of its size.</summary>
    public Vector2 VignetteCenter { get; set; }

    /// <summary>The smooth edges in force.</summary>
    public FXAA Fxaa => fxaa == Option.UserSetting ? userFxaa : new(fxaa == Option.On, fxaa_threshold, fxaa_sharpness);

    internal static void Reset() => userFxaa = default;
}
