using Engine;

namespace Brix;

/// <summary>The names that post-processing shares with its shaders.</summary>
internal static class ShaderSetting
{
    public const string CombineShader = "Hidden/OnePassPostProcess",
        BloomFilterShader = "Hidden/BloomFilterShader",
        BlurShader = "Hidden/BlurShader";

    /// <summary>The keyword of each tone mapper; none has none.</summary>
    public static readonly string[] Tones = ["", "_MINI_ACES_QUALTY", "_MINI_FILMIC_QUALTY", "_MINI_STYLIZED_QUALTY"];

    public static readonly int
        _Sharpness = ShaderValues.Id("_Sharpness"),
        _Threshold = ShaderValues.Id("_Threshold"),
        _Exposure = ShaderValues.Id("_Exposure"),
        _ExposureIntensity = ShaderValues.Id("_ExposureIntensity"),
        LUT = ShaderValues.Id("_LUT"),
        LUTIntensity = ShaderValues.Id("_LUTIntensity"),
        VignettePower = ShaderValues.Id("_VignettePower"),
        VignetteCenter = ShaderValues.Id("_VignetteCenter"),
        ColorAdjust = ShaderValues.Id("_coloradj"),
        Hue = ShaderValues.Id("_hue"),
        BloomColor = ShaderValues.Id("_FilteredColor"),
        BloomFilteredTexture = ShaderValues.Id("_FilteredTex"),
        BloomValuesCombined = ShaderValues.Id("_ValuesCombined"),
        BloomIntensity = ShaderValues.Id("_Intensity"),
        BlurDir = ShaderValues.Id("_BlurDir");
}
