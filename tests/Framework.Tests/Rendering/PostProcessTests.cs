using System.Numerics;
using Brix;
using Engine;
using Engine.Backend;

namespace Framework.Tests.Rendering;

public class PostProcessTests : FrameworkTest
{
    private readonly Recording device = new();

    public PostProcessTests()
    {
        Graphics.Use(device);
        Screen.Resize(1920, 1080);
        new SceneObject("Colour only").Add<Camera>(c =>
        {
            c.CullingMask = 0;
            c.Order = -1;
        });
        new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>();
    }

    [Fact]
    public void Bloom_is_picked_out_blurred_and_laid_over_the_picture()
    {
        _ = new PostProcessOnePass(new() { BloomThreshold = 1, BloomSoftThreshold = .5f });
        Frame();
        Assert.Equal(
            [
                "Hidden/BloomFilterShader 480x270", "Hidden/BlurShader 384x216", "Hidden/BlurShader 384x216",
                "Hidden/BlurShader 384x216", "Hidden/OnePassPostProcess _BLOOM_ON screen",
            ],
            device.Batches.Select(b => $"{b.Material} {(b.Target is { } t ? $"{t.Width}x{t.Height}" : "screen")}"));
        Vector4 values = device.Batches[0].Material.Vector("_ValuesCombined");
        Assert.Equal((1f, .5f, 1f), (values.X, values.Y, values.Z));
        Assert.Equal(.5f, values.W, 4);
        Assert.Equal(.1005f, device.Batches[0].Material.Float("_Intensity"), 4);
    }

    [Fact]
    public void Settings_switch_what_the_last_pass_does()
    {
        OnePassSettings settings = new()
        {
            bloom = false,
            tone = OnePassSettings.ToneMapper.Filmic,
            Vignette = true,
            colorAdjust = true,
            saturation = 0,
            ExposureIntensity = 1,
        };
        _ = new PostProcessOnePass(settings);
        Frame();
        Material last = Assert.Single(device.Batches).Material;
        Assert.Equal("_EXPOSURE_ON _MINI_COLOR_ADJUST _MINI_FILMIC_QUALTY _VIGETTE_ON", last.Variant);

        OnePassSettings.UserFxaa = new(true, .5f, 4);
        settings.tone = OnePassSettings.ToneMapper.NONE;
        settings.Vignette = false;
        settings.colorAdjust = false;
        settings.ExposureIntensity = 0;
        Frame();
        Assert.Equal(("_FXAA", .5f), (last.Variant, last.Float("_Threshold")));
        settings.fxaa = OnePassSettings.Option.Off;
        Frame();
        Assert.Equal("", last.Variant);
    }

    [Fact]
    public void The_topmost_volume_is_in_force_and_may_come_before_the_feature()
    {
        Volume low = new SceneObject("Low").Add<Volume>(v => v.settings = new() { bloom = false });
        PostProcessOnePass feature = new();
        Assert.Same(low.settings, PostProcessOnePass.Settings);
        Volume high = new SceneObject("High").Add<Volume>(v => v.order = 1);
        Assert.Same(high.settings, PostProcessOnePass.Settings);
        high.Enabled = false;
        Assert.Same(low.settings, PostProcessOnePass.Settings);
        Frame();
        Assert.Single(device.Batches);

        feature.Enabled = false;
        Frame();
        Assert.Empty(device.Batches);
        feature.Enabled = true;
        low.Enabled = false;
        Frame();
        Assert.Empty(device.Batches);
    }
}
