/*
 * Checks how cameras order, place and scale what is drawn, mostly by reading the batches that a
 * recording device receives. The constructor installs that device and a screen of 560 by 700, on
 * which the expected pixel numbers rest. A test makes its camera and things, runs Frame, and
 * compares the batches in the order they arrived. One test puts a Processor in place of the
 * recording device before it makes its camera, and the tests of projection need no frame.
 */
using System.Numerics;
using Brix;
using Engine.Backend;

namespace Engine.Tests.Drawing;

public class CameraTests : SceneTest
{
    private readonly Recording device = new();

    public CameraTests()
    {
        Graphics.Use(device);
        Screen.Resize(560, 700);
    }

    [Fact]
    public void AWindowThatIsResizedLeavesNoTargetsBehind()
    {
        List<RenderTarget> used = [];
        // Each step asks for a new width, as a window does while it is dragged. Returned targets
        // may wait for reuse, but no more than 10 of the 30 may still be alive, and the newest
        // must be handed out again.
        for (int width = 1; width <= 30; width++)
        {
            used.Add(RenderTarget.Borrow(width, 10));
            RenderTarget.Return(used[^1]);
        }
        Assert.InRange(used.Count(target => !target.Disposed), 1, 10);
        Assert.Same(used[^1], RenderTarget.Borrow(30, 10));
    }

    [Fact]
    public void ThingsAreDrawnByQueueThenOrderThenFromFarToNear()
    {
        MakeCamera();
        // Each thing has a texture of its own, so each makes its own batch and the texture names
        // spell the drawing order.
        Texture[] textures = [.. Enumerable.Range(0, 5).Select(i => new Texture(1, 1, name: "abcde"[i].ToString()))];
        void Add(int i, float z, int order = 0, int queue = 3000) => new SceneObject("thing").Add<SpriteRenderer>(r =>
        {
            r.Sprite = new(textures[i]);
            r.Transform.Position = new(0, 0, z);
            r.SortingOrder = order;
            // The queue is set on a copy, so the other things keep theirs.
            if (queue != 3000) (r.SharedMaterial = r.SharedMaterial.Copy()).Queue = queue;
        });
        Add(0, 1);
        Add(1, 3);
        Add(2, 9, order: 1);
        Add(3, 1);
        Add(4, 0, queue: 2000);
        Frame();
        // The queue comes first, so e at 2000 leads. Within order 0 the farthest, b at 3, precedes
        // a and d, which are level at 1 and keep the order they were added in. Then c comes last
        // for its order of 1, though it lies farthest away.
        Assert.Equal("ebadc", string.Concat(device.Batches.Select(b => b.Texture.Name)));
    }

    [Fact]
    public void FlashingAndDissolvingFiguresShareOneGo()
    {
        MakeCamera();
        var sprite = new Sprite(new Texture(8, 8));
        for (int i = 0; i < 300; i++)
            new SceneObject("thing").Add<SpriteRenderer>(r =>
            {
                r.Sprite = sprite;
                r.Flash = (uint)i;
                r.Effect = (uint)i;
            });
        Frame();
        // Flash and effect differ for each thing but travel in the vertices, so they don't split
        // the batch: 300 quads of 4 corners arrive together.
        Assert.Equal(300 * 4, Assert.Single(device.Batches).Vertices.Length);
    }

    [Fact]
    public void WhereTheProcessorDrawsTheGroundIsKeptAndWhatStandsOnItIsDrawnAnew()
    {
        Processor processor = new();
        Graphics.Use(processor);
        Camera camera = MakeCamera();
        // The upper thing is added first, so the names below come out right only if the sorting
        // order decides.
        foreach (int order in (int[])[0, -1])
            new SceneObject("thing").Add<SpriteRenderer>(r =>
            {
                r.Sprite = new(new Texture(1, 1, name: $"{order}"));
                r.SortingOrder = order;
            });
        Frame();
        int textures = processor.Textures;
        Assert.Equal(["-1", "0"], processor.Goes.Select(b => b.Texture.Name));
        Assert.All(processor.Goes, b => Assert.Same(Material.Plain, b.Material));
        Frames(10);
        // After ten more frames the lower thing has been replaced by a kept picture, while the one
        // with the higher order is still drawn by itself.
        Assert.Equal(["what stands still", "0"], processor.Goes.Select(b => b.Texture.Name));

        camera.Enabled = false;
        Frame();
        Assert.Empty(processor.Goes);
        // Turning the camera off also gives up a texture, so the count ends one below that of the
        // first frame.
        Assert.Equal(textures - 1, processor.Textures);
        Assert.Null(Camera.Main);
    }

    [Fact]
    public void TheSkyLiesBehindEverything()
    {
        MakeCamera().Clear = ClearMode.Sky;
        Atmosphere.Sky = Material.Sprite.Copy();
        new SceneObject("thing").Add<SpriteRenderer>(r => r.Sprite = new(Graphics.White));
        Frames(2);
        Assert.Equal([Atmosphere.Sky, Material.Sprite], device.Batches.Select(b => b.Material));
        // With no view applied, the corners of the sky are already clip coordinates, and -1 to 1
        // fills the screen however the camera stands. The filter below picks the two corners on
        // the diagonal.
        Assert.Equal(Matrix4x4.Identity, device.Batches[0].View);
        Assert.Equal([new(-1, -1, 0), new(1, 1, 0)],
            device.Batches[0].Vertices.Select(v => v.Position).Where(at => at.X == at.Y));
    }

    [Fact]
    public void WhatMovesInTheBeginNoticeCountsForThisPictureOnly()
    {
        Camera camera = MakeCamera();
        Camera preview = new SceneObject("preview").Add<Camera>(c =>
        {
            c.Enabled = false;
            c.Target = new RenderTarget(8, 8);
        });
        new SceneObject("thing").Add<SpriteRenderer>(r => r.Sprite = new(Graphics.White));
        Vector3 home = camera.Transform.Position;
        var notices = new List<string>();
        Camera.Beginning += c =>
        {
            notices.Add("begin " + c.Object.Name);
            c.Transform.LocalPosition += new Vector3(5, 0, 0);
            c.Size = 1;
            // Drawing the preview from inside the notice must not raise the notice again, or the
            // list would hold its name too. Its batch comes before the main camera's, whose own
            // drawing starts after the handler returns.
            preview.RenderNow();
        };
        Camera.Pass = new(c => notices.Add($"end {c.Object.Name} at {c.Transform.Position.X}"));
        Frame();
        Assert.Equal(["begin camera", "end camera at 5"], notices);
        // Position and size are back to what they were before the notice, although the pass at the
        // end still saw the moved camera.
        Assert.Equal((home, 5f), (camera.Transform.Position, camera.Size));
        Assert.Equal([preview.Target, null], device.Batches.Select(b => b.Target));
        // One unit high now: the thing 5 units to the left is out of sight.
        Vector3 seen = Vector3.Transform(Vector3.Zero, device.Batches[1].View);
        // The half height is 1 and the half width 560 / 700 = .8, so the thing lands at -5 / .8 =
        // -6.25, while the left edge is at -1.
        Assert.True(seen.X < -1);
    }

    [Fact]
    public void TheWorldCameraShowsSeventyPixelsAUnitAndFlatPicturesLower()
    {
        Camera camera = MakeCamera();
        Vector3 origin = camera.WorldToScreen(Vector3.Zero);
        Vector2 Off(Vector3 world) => new(MathF.Round(camera.WorldToScreen(world).X - origin.X, 2),
            MathF.Round(camera.WorldToScreen(world).Y - origin.Y, 2));
        Assert.Equal(new Vector2(280, 350), new Vector2(origin.X, origin.Y));
        // Ten units fill 700 pixels, hence 70 for one unit sideways. The tilt has a sine of .6 and
        // a cosine of .8, so a unit upwards shows as 70 * .8 = 56 and a unit of depth as 70 * .6 =
        // 42.
        Assert.Equal([new Vector2(70, 0), new Vector2(0, 56), new Vector2(0, 42)],
            [Off(Vector3.UnitX), Off(Vector3.UnitY), Off(Vector3.UnitZ)]);
        Vector3 back = camera.ScreenToWorld(camera.WorldToScreen(new(1, 2, 3)));
        Assert.True(Vector3.Distance(back, new(1, 2, 3)) < 1e-3f);
    }

    [Fact]
    public void TheWorldCanHaveFewerPixelsThanTheScreen()
    {
        Camera camera = MakeCamera();
        camera.Viewport = new(0, .5f, 1, .5f);
        new SceneObject("thing").Add<SpriteRenderer>(r => r.Sprite = new(Graphics.White));
        Graphics.RenderScale = .5f;
        Frame();
        RecordedBatch world = device.Batches[0], copy = device.Batches[1];
        // At half scale the world is drawn into a target of 280 by 350, clipped to its upper half
        // like the viewport. The copy then stretches the whole target over the screen, while Area
        // stays in screen pixels.
        Assert.Equal((280, 350, new PixelArea(0, 175, 280, 175)),
            (world.Target!.Width, world.Target.Height, world.Clip));
        Assert.Equal((world.Target, (RenderTarget?)null, new PixelArea(0, 0, 560, 700)),
            (copy.Texture, copy.Target, copy.Clip));
        Assert.Equal(new(0, 350, 560, 350), camera.Area);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void CornersAndPlanesBoundWhatIsSeen(bool orthographic)
    {
        Camera camera = MakeCamera();
        camera.Orthographic = orthographic;
        camera.Far = 50;
        var corners = new Vector3[4];
        var planes = new Plane[6];
        camera.ViewCorners(10, corners);
        camera.Planes(planes);
        // Corners 0 and 2 are opposite each other, so their mean is the centre of the view at
        // distance 10. A step of one hundredth towards it must be inside all planes, the same step
        // away from it outside.
        Vector3 middle = (corners[0] + corners[2]) / 2;
        Assert.Equal([(0, 0), (0, 700), (560, 700), (560, 0)],
            corners.Select(camera.WorldToScreen).Select(p => ((int)MathF.Round(p.X), (int)MathF.Round(p.Y))));
        bool Inside(Vector3 p) => planes.All(plane => Plane.DotCoordinate(plane, p) >= 0);
        Assert.All(corners, corner =>
            Assert.True(Inside(Vector3.Lerp(corner, middle, .01f)) && !Inside(Vector3.Lerp(corner, middle, -.01f))));
        Assert.False(Inside(camera.Transform.Position + camera.Transform.Forward * 51));
    }

    /// <summary>The camera of the fights: from above with a sine of 0.6, ten units high.</summary>
    private static Camera MakeCamera() => new SceneObject("camera").Add<Camera>(c =>
    {
        // The rotation must be set first, because the position is taken from Forward: 20 units
        // back along the view, so the camera looks straight at the origin.
        c.Transform.EulerAngles = new(MathF.Asin(.6f) * 180 / MathF.PI, 0, 0);
        c.Transform.Position = c.Transform.Forward * -20;
    });
}
