using System.Numerics;
using Engine;

namespace Brix;

// Light that spills over: what is bright is picked out, smaller than the picture, and blurred
// first along it, then across.
internal sealed partial class PostProcessorPass
{
    private Material? FilterMaterial;

    public void UpdateBloomMaterial()
    {
        if (FilterMaterial is null || settings is not { } use) return;
        float threshold = use.BloomThreshold, knee = threshold * use.BloomSoftThreshold;
        FilterMaterial.Set(ShaderSetting.BloomValuesCombined,
            new Vector4(threshold, threshold - knee, 2 * knee, .25f / (knee + .00001f)));
        FilterMaterial.Set(ShaderSetting.BloomIntensity, Color.ToLinear(use.BloomIntensity));
    }

    private RenderTarget MakeBloomFileter(RenderTarget source, OnePassSettings use)
    {
        if (FilterMaterial is null || updateValue)
        {
            FilterMaterial = GetMaterial(ShaderSetting.BloomFilterShader);
            UpdateBloomMaterial();
        }
        RenderTarget filtered = Borrow(use.FilterTextureResolutionDivider);
        Graphics.Copy(source, filtered, FilterMaterial);
        RenderTarget blurred = MakeBlurSource(filtered, use);
        RenderTarget.Return(filtered);
        return blurred;
    }

    private RenderTarget MakeBlurSource(RenderTarget source, OnePassSettings use)
    {
        RenderTarget last = Blur(source, use, along: true);
        for (int i = 1; i < use.BloomBlurIterations; i++)
        {
            RenderTarget next = Blur(last, use, along: i % 2 == 1);
            RenderTarget.Return(last);
            last = next;
        }
        return last;
    }

    private RenderTarget Blur(RenderTarget source, OnePassSettings use, bool along)
    {
        Graphics.Globals.Set(
            ShaderSetting.BlurDir,
            along ? new Vector4(use.BloomBlurRadius, 0, 0, 0) : new Vector4(0, use.BloomBlurRadius, 0, 0));
        RenderTarget target = Borrow(use.BloomBlurTextureResolutionDivider);
        Graphics.Copy(source, target, GetMaterial(ShaderSetting.BlurShader));
        return target;
    }

    private RenderTarget Borrow(float divider) =>
        RenderTarget.Borrow(Math.Max(1, (int)(width / divider)), Math.Max(1, (int)(height / divider)));
}
