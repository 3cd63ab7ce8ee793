using Engine;

namespace Brix;

/// <summary>
/// Copies a finished picture and draws it back through the combining shader, with its bloom if wanted.
/// </summary>
internal sealed partial class PostProcessorPass
{
    /// <summary>The materials must take the settings again.</summary>
    internal static bool updateValue;

    private readonly Dictionary<string, Material> Materials = [];
    private readonly Material copy = new(Shader.Find("copy")) { Blend = Blend.None };
    private OnePassSettings? settings;
    private Material? combineMaterial;
    private int width, height;

    public OnePassSettings? Settings
    {
        get => settings;
        set
        {
            settings = value;
            updateValue = true;
        }
    }

    /// <param name="screen">The picture; none is the window's.</param>
    public void Execute(RenderTarget? screen)
    {
        if (settings is not { } use) return;
        (width, height) = screen is null ? (Screen.Width, Screen.Height) : (screen.Width, screen.Height);
        RenderTarget first = RenderTarget.Borrow(width, height);
        RenderTarget? bloom = null;
        try
        {
            if (screen is null) Graphics.CopyScreen(first);
            else Graphics.Copy(screen, first, copy);
            if (use.bloom) bloom = MakeBloomFileter(first, use);
            if (bloom is not null && use.BloomDebugView)
            {
                Graphics.Copy(bloom, screen, copy);
                return;
            }
            if (combineMaterial is null || updateValue) Combine(use);
            if (bloom is not null) Graphics.Globals.Set(ShaderSetting.BloomFilteredTexture, bloom);
            Graphics.Copy(first, screen, combineMaterial);
        }
        finally
        {
            RenderTarget.Return(first);
            if (bloom is not null) RenderTarget.Return(bloom);
        }
    }

    private Material GetMaterial(string shader)
    {
        if (!Materials.TryGetValue(shader, out Material? material))
            Materials.Add(shader, material = new(Shader.Find(shader)) { Blend = Blend.None });
        return material;
    }

    private void Combine(OnePassSettings use)
    {
        Material m = combineMaterial = GetMaterial(ShaderSetting.CombineShader);
        OnePassSettings.FXAA edges = use.Fxaa;
        m.Keyword("_FXAA", edges.enable);
        m.Set(ShaderSetting._Threshold, edges.threshold);
        m.Set(ShaderSetting._Sharpness, edges.sharpness);
        for (int i = 1; i < ShaderSetting.Tones.Length; i++) m.Keyword(ShaderSetting.Tones[i], (int)use.tone == i);

        m.Set(ShaderSetting.VignetteCenter, new System.Numerics.Vector4(use.VignetteCenter, 0, 0));
        m.Set(ShaderSetting.VignettePower, use.VignettePower);
        m.Keyword("_VIGETTE_ON", use.Vignette);

        m.Keyword("_EXPOSURE_ON", use.ExposureIntensity > 0);
        m.Set(ShaderSetting._Exposure, use.ExposureTexture);
        m.Set(ShaderSetting._ExposureIntensity, use.ExposureIntensity);

        m.Keyword("_LUT_ON", use.LUT is not null);
        m.Set(ShaderSetting.LUT, use.LUT);
        m.Set(ShaderSetting.LUTIntensity, use.LUTIntensity);

        m.Keyword("_HUE_ON", use.hue);
        m.Set(ShaderSetting.Hue, use._hue);
        m.Keyword("_MINI_COLOR_ADJUST", use.colorAdjust);
        if (use.colorAdjust)
            m.Set(ShaderSetting.ColorAdjust,
                Core.Utility.ColorAdjMatrix(use.color, use.brightness, use.contrast, use.saturation));

        m.Set(ShaderSetting.BloomColor, use.BloomColor);
        m.Keyword("_BLOOM_ON", use.bloom);
        updateValue = false;
    }
}
