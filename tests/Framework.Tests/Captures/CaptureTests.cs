using System.Numerics;
using Brix;
using Engine;
using Engine.Backend;

namespace Framework.Tests.Captures;

public class CaptureTests : FrameworkTest
{
    private readonly Recording device = new();

    public CaptureTests()
    {
        Graphics.Use(device);
        MakePump();
    }

    [Theory]
    [InlineData(1, 2, 50, 151)]
    [InlineData(.04f, 2, 2, 3)]
    public void A_trail_has_rows_for_its_time_and_rounds_longer_ones(float duration, int corner, int segments, int rows)
    {
        Clock.FixedStep = .02f;
        BrixTrail trail = new SceneObject("Sword").Add<BrixTrail>(t =>
        {
            t.duration = duration;
            t.corner = corner;
        });
        Mesh mesh = MeshOf(trail);
        Assert.Equal((rows * 2, (rows - 1) * 6), (mesh.VertexCount, mesh.IndexCount));
        Assert.Equal(new Vector2(1, 1), mesh.Vertices[^1].Uv);
        Assert.Equal(1f / segments, mesh.Vertices[2 * (rows - 1) / segments].Uv.Y, 5);
        Assert.Equal([0, 1, 2, 1, 3, 2], mesh.Indices[..6].Select(i => (int)i));
    }

    [Fact]
    public void A_trail_follows_its_object_and_begins_anew_when_switched_on_again()
    {
        Clock.FixedStep = .1f;
        SceneObject sword = new("Sword");
        BrixTrail trail = sword.Add<BrixTrail>(t =>
        {
            t.duration = .4f;
            t.corner = 1;
        });
        Mesh mesh = MeshOf(trail);
        foreach (int x in (int[])[1, 2, 4])
        {
            sword.Transform.LocalPosition = new(x, 0, 0);
            Frame(.1f);
        }
        // Every second row was noted; the curve goes through all of them and swings out a little.
        Assert.Equal([4, 3.0625f, 2, 1.4375f, 1, .4375f, 0, -.0625f, 0],
            mesh.Vertices.Where((_, i) => i % 2 == 0).Select(v => v.Position.X));

        Vertex[] built = mesh.Vertices;
        trail.Enabled = false;
        Assert.False(Scenes.Find("/SwordTrail")!.Active);
        trail.Enabled = true;
        Frame(0);
        Assert.Same(built, mesh.Vertices);
        Assert.All(mesh.Vertices, v => Assert.Equal(4, v.Position.X));
        sword.DestroyNow();
        Assert.Null(Scenes.Find("/SwordTrail"));
    }

    [Fact]
    public void A_trail_of_one_point_shows_nothing()
    {
        BrixTrail trail = new SceneObject("Dot").Add<BrixTrail>(t => t.points = [Vector3.Zero]);
        Frame();
        Assert.Equal(0, MeshOf(trail).VertexCount);
    }

    [Fact]
    public void The_screen_is_captured_once_a_frame_when_it_is_complete()
    {
        List<Texture> pictures = [];
        ScreenTexture screen = new SceneObject("Screen").Add<ScreenTexture>(s => s.onCaptured.Bind(pictures.Add));
        screen.Capture();
        screen.Capture();
        Assert.Empty(pictures);
        Frame();
        Frame();
        Texture picture = Assert.Single(pictures);
        Assert.Equal((Screen.Width, Screen.Height), (picture.Width, picture.Height));
        screen.Clear();
        screen.Capture();
        Frame();
        Assert.Same(picture, pictures[1]);
        screen.Capture();
        screen.Object.DestroyNow();
        Frame();
        Assert.Equal(2, pictures.Count);
    }

    [Fact]
    public void A_transparent_picture_is_drawn_over_black_and_over_white_before_the_main_camera()
    {
        new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>();
        new SceneObject("Thing").Add<SpriteRenderer>(r => r.Sprite = new(Graphics.White));
        int captured = 0;
        TransparentCapture capture = new SceneObject("Eye").Add<Camera>().Object.Add<TransparentCapture>(c =>
            c.onCaptured.Bind(_ => captured++));
        Frame();
        Assert.Equal(1, captured);
        Assert.Equal(["sprite", "sprite", "Hidden/TransparentCapture", "sprite"],
            device.Batches.Select(b => b.Material.ToString()));
        Assert.Same(capture.RenderTexture, device.Batches[2].Target);
        capture.RenderTexture!.Dispose();
        Frame();
        Assert.Equal(1, captured);
    }

    private static Mesh MeshOf(BrixTrail trail) =>
        Scenes.Find($"/{trail.Object.Name}Trail")!.Get<MeshRenderer>()!.Mesh!;
}
