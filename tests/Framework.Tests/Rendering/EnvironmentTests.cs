/*
 * Tests how looks and views are laid over the global render state and taken off again. An
 * EnvironmentOwner brings an Environment with an order; the enabled one with the highest order is
 * applied to Atmosphere and the main camera, and when the last one goes, the earlier values
 * return. The other tests do the same with fog alone, with the light values passed to shaders,
 * with a viewport and with screenshot textures. They read static state such as Atmosphere and
 * Graphics.Globals, so the order of steps within a test matters.
 */
using System.Numerics;
using Brix;
using Engine;
using Environment = Brix.Environment;

namespace Framework.Tests.Rendering;

public class EnvironmentTests : FrameworkTest
{
    private readonly Camera camera;

    public EnvironmentTests() =>
        camera = new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>(c => c.Background = new(.1f, .2f, .3f));

    [Fact]
    public void The_topmost_look_is_in_force_and_gives_back_what_it_took()
    {
        Material sky = new(Shader.Find("sky"));
        EnvironmentOwner low = Owner(1,
            new()
            {
                background = Environment.BackgroundClear.SolidColor,
                backgroundColor = Color.White,
                ambient = new() { enable = true, color = new(1, 0, 0) },
            });
        EnvironmentOwner high = Owner(2,
            new()
            {
                skybox = sky,
                shadow = new() { color = Color.Black },
                fog = new() { enable = true, limit = new(1, 3) },
            });
        // The look in force applies as a whole: the red ambient of the lower one does not show
        // through, and the mode is Painted because the upper one enables no ambient. The haze is
        // white because its fog gives no colour.
        Assert.Equal((high.environment, sky, ClearMode.Sky, AmbientMode.Painted),
            (Environment.Current, Atmosphere.Sky, camera.Clear, Atmosphere.AmbientMode));
        Assert.Equal((Color.Black, new Haze(true, Color.White, 1, 3)), (Atmosphere.ShadowColor, Atmosphere.Haze));

        // With the upper look gone the lower one is applied afresh, which also clears the sky and
        // the shadow colour the upper one had set.
        high.Enabled = false;
        Assert.Equal((low.environment, (Material?)null, ClearMode.Color, Color.White),
            (Environment.Current, Atmosphere.Sky, camera.Clear, camera.Background));
        Assert.Equal((AmbientMode.Flat, new Color(1, 0, 0), Color.Clear),
            (Atmosphere.AmbientMode, Atmosphere.Ambient, Atmosphere.ShadowColor));

        // Replacing the look of an owner in force takes effect at once. The new one has no
        // ambient, so the red is gone, and its colour reaches the camera even with
        // BackgroundClear.None.
        low.ResetEnvrionment(new() { background = Environment.BackgroundClear.None, backgroundColor = Color.Black });
        Assert.Equal((Color.Black, AmbientMode.Painted), (camera.Background, Atmosphere.AmbientMode));
        // No look is left, so the camera gets back the background it had before the first one.
        low.Enabled = false;
        Assert.Equal(((Environment?)null, new Color(.1f, .2f, .3f)), (Environment.Current, camera.Background));
    }

    [Fact]
    public void Haze_can_be_laid_over_by_itself_and_put_back()
    {
        Atmosphere.Haze = new(true, Color.Black, 2, 4);
        // ApplyFog puts the new haze on and returns a Fog holding the colour and limits it
        // replaced, which the caller must keep to put them back.
        Environment.Fog before = new Environment { fog = new() { enable = true, limit = new(5, 6) } }.ApplyFog();
        Assert.Equal(new(true, Color.White, 5, 6), Atmosphere.Haze);
        before.Apply();
        Assert.Equal(new(false, Color.Black, 2, 4), Atmosphere.Haze);
    }

    [Fact]
    public void The_light_is_told_to_shaders_when_it_changes()
    {
        Light sun = new SceneObject("Sun").Add<Light>(l =>
        {
            l.Intensity = 2;
            l.Enabled = false;
        });
        // The light shines straight down, and the shader gets the direction towards it, so Y is 1.
        sun.Transform.LocalEulerAngles = new(90, 0, 0);
        EnvironmentLight light = new SceneObject("Light").Add<EnvironmentLight>(l =>
        {
            l.mainLight = sun;
            l.flag = EnvironmentLight.Flag.FallowColor | EnvironmentLight.Flag.FallowRotationX;
        });
        Frame();
        // The main light was switched off during setup; EnvironmentLight has switched it on.
        Assert.True(sun.Enabled);
        Assert.Equal(1, Graphics.Globals.Vector("_RampLightDirection").Y, 4);
        // White times the intensity of 2, in all four components.
        Assert.Equal(new Vector4(2), Graphics.Globals.Vector("_RampLightColor"));

        sun.Color = new(.5f, 0, 0);
        Frame();
        // Shaders get linear values: .5 becomes about .214, and times the intensity of 2 that is
        // .428.
        Assert.Equal(.428f, Graphics.Globals.Vector("_RampLightColor").X, 3);
        // There is no assertion after this: the frame and the disabling must get by without the
        // destroyed light and not throw.
        sun.Object.DestroyNow();
        Frame();
        light.Enabled = false;
    }

    [Fact]
    public void A_viewport_takes_camera_and_canvases_along_and_brings_them_back()
    {
        Canvas canvas = new SceneObject("Canvas", rect: true).Add<Canvas>();
        CameraViewport view = new SceneObject("View").Add<CameraViewport>(v =>
        {
            v.rect = new(0, .5f, 1, .5f);
            v.cullingMask = 6;
            // A list filled by hand can have empty places, which must be passed over.
            v.overlayToRenderCamera = [canvas, null];
        });
        Assert.Equal((new Rect(0, .5f, 1, .5f), 6, CanvasMode.Camera),
            (camera.Viewport, camera.CullingMask, canvas.Mode));
        SceneObject element = new("Element", new SceneObject("Other", rect: true).Add<Canvas>().Object, rect: true);
        Frame();
        view.SetRect(element.Rect!);
        // The viewport is in fractions of the screen, so multiplying by 1080 and 1920 gives the
        // element's 100 by 100 pixels again; rounding takes off the float error.
        Assert.Equal((100, 100),
            (MathF.Round(camera.Viewport.Width * 1080), MathF.Round(camera.Viewport.Height * 1920)));
        // Disabling restores all three: the whole screen, a mask with every bit set and the
        // overlay mode.
        view.Enabled = false;
        Assert.Equal((new Rect(0, 0, 1, 1), -1, CanvasMode.Overlay),
            (camera.Viewport, camera.CullingMask, canvas.Mode));
    }

    [Fact]
    public void Screenshots_use_one_texture_again()
    {
        // Two requests of the same size get two textures as long as neither is released. The
        // second name, kept, is needed because ReleaseScreenshot sets the variable it is given to
        // null.
        RenderTarget? a = Cache.TemporaryScreenshot(100, 100), b = Cache.TemporaryScreenshot(100, 100),
            large = Cache.TemporaryScreenshot(Screen.Width, Screen.Height), kept = large;
        Assert.NotSame(a, b);
        Cache.ReleaseScreenshot(ref large);
        Assert.Null(large);
        RenderTarget small = a;
        Cache.ReleaseScreenshot(ref a);
        // A released texture of another size is disposed of, while the one of screen size is kept
        // and handed out again.
        Assert.Equal((true, false), (small.Disposed, kept.Disposed));
        Assert.Same(kept, Cache.TemporaryScreenshot(Screen.Width, Screen.Height));
    }

    private static EnvironmentOwner Owner(int order, Environment environment) =>
        new SceneObject("Owner").Add<EnvironmentOwner>(o =>
        {
            o.order = order;
            o.environment = environment;
        });
}
