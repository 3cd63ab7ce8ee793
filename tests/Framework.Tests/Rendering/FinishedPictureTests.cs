/*
 * Draws small scenes through Snapshot and compares single pixels, to check post-processing and the
 * cut-out capture from end to end. Camera and Thing build the scene: a height of 2.5 puts a
 * coloured square into the upper half of the picture and -2.5 into the lower, and At reads one
 * pixel of the middle column. These tests need OpenGL and carry the Need attribute; the allocation
 * test runs on the Recording device instead.
 */
using Brix;
using Engine;
using Engine.Backend;

namespace Framework.Tests.Rendering;

/// <summary>Looks at the pixels that the real device draws, without a display.</summary>
public class FinishedPictureTests : FrameworkTest
{
    private const int Side = 64;

    /// <summary>
    /// A swapped colour would mean the picture was turned over on its way through the pass. With
    /// saturation 0 both halves turn grey. In the cases with order 1 only the blue one does,
    /// because the red square has sorting order 1 and is drawn after the pass.
    /// </summary>
    [TheoryWith(Need.OpenGl)]
    [InlineData(1f, "#FF0000", "#0000FF")]
    [InlineData(.5f, "#FF0000", "#0000FF")]
    [InlineData(1f, "#4F4F4F", "#151515", 0f)]
    [InlineData(1f, "#FF0000", "#151515", 0f, 1)]
    [InlineData(.5f, "#FF0000", "#151515", 0f, 1)]
    public void A_finished_picture_stays_in_its_place(
        float renderScale, string above, string below, float saturation = 1, int order = int.MaxValue)
    {
        using Snapshot shot = Snapshot.Open(Side, Side);
        // At half scale the scene is drawn smaller and enlarged again; both halves must still end
        // up in the same place.
        Graphics.RenderScale = renderScale;
        RedAboveBlue();
        _ = new PostProcessOnePass(new() { bloom = false, colorAdjust = true, saturation = saturation }, order);
        shot.Advance(0);
        Assert.Equal((above, below), (At(shot.Take(), 48), At(shot.Take(), 16)));
    }

    [FactWith(Need.OpenGl)]
    public void Only_golden_light_blooms()
    {
        using Snapshot shot = Snapshot.Open(Side, Side);
        Camera();
        Thing(new(1, 1, .5f), 2.5f);
        Thing(Color.White, -2.5f);
        // The debug view shows the bloom alone, so the white square must come out black although
        // it is brighter than the golden one.
        _ = new PostProcessOnePass(
            new() { BloomThreshold = .8f, BloomIntensity = 1, BloomBlurRadius = .05f, BloomDebugView = true });
        shot.Advance(0);
        Picture picture = shot.Take();
        Assert.NotEqual("#000000", At(picture, 48));
        // Row 8 and not 16, to stay farther from the glow that the blur spreads over the middle.
        Assert.Equal("#000000", At(picture, 8));
    }

    [FactWith(Need.OpenGl)]
    public void What_is_cut_out_keeps_its_colour_and_lets_the_rest_through()
    {
        using Snapshot shot = Snapshot.Open(Side, Side);
        Camera();
        Thing(new(1, 0, 0, .5f), 2.5f);
        TransparentCapture capture = new SceneObject("Eye").Add<Camera>().Object.Add<TransparentCapture>();
        capture.Transform.LocalPosition = new(0, 0, -10);
        shot.Advance(0);
        Picture picture = capture.RenderTexture!.Read();
        // Rows count from the top here, so 16 lies in the upper half, where the square is.
        var (r, g, b, a) = picture[32, 16];
        // Half of 255 rounds to 128, and red is 128 too: the colour comes multiplied by its alpha.
        Assert.Equal((128, 0, 0, 128), (r, g, b, a));
        Assert.Equal(0, picture[32, 48].A);
    }

    [Fact]
    public void Finishing_shaking_and_following_allocate_nothing_once_they_run()
    {
        var device = (Recording)Graphics.Device;
        device.Recorded = false;
        MakePump();
        Camera();
        _ = new PostProcessOnePass(new());
        new SceneObject("Sword").Add<BrixTrail>(t => t.corner = 2);
        new SceneObject("View").Add<VirtualCamera>();
        // Long enough to be still under way through all 150 frames, so that shaking is part of
        // what is measured.
        new CameraPulse { impulse = [new(99, default, new(1))] }.Pulse(0);
        // Buffers and caches fill during these frames; only the sixty after them are measured.
        for (int i = 0; i < 90; i++) Frame();
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 60; i++) Frame();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    private static void RedAboveBlue()
    {
        Camera();
        // The higher sorting order matters to the test above, where a pass of order 1 must leave
        // this square alone.
        Thing(new(1, 0, 0), 2.5f, order: 1);
        Thing(new(0, 0, 1), -2.5f);
    }

    private static void Camera() =>
        new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>().Transform.LocalPosition = new(0, 0, -10);

    private static void Thing(Color color, float height, int order = 0) =>
        new SceneObject("Thing")
            .Add<SpriteRenderer>(r =>
            {
                r.Sprite = new(Graphics.White);
                r.Color = color;
                r.PixelsPerUnit = .2f;
                r.SortingOrder = order;
            }).Transform.LocalPosition =
            new(0, height, 0);

    /// <summary>The colour in the middle column, so many pixels above the lower edge.</summary>
    private static string At(Picture picture, int y)
    {
        // Turns a height above the lower edge into a row from the top: 48 becomes 64 - 1 - 48 =
        // 15.
        var (r, g, b, _) = picture[Side / 2, Side - 1 - y];
        return $"#{r:X2}{g:X2}{b:X2}";
    }
}
