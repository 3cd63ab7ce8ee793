/*
 * Checks what ambient light, haze and virtual cameras do to the drawn scene. The constructor
 * places a main camera at z -10, and the distances in the tests count from there. The scene tests
 * set things up, run Frame, then read the recorded vertices or the main camera; the rule for
 * laying one colour over another is called directly, without a frame.
 */
using System.Numerics;
using Brix;
using Engine.Backend;

namespace Engine.Tests.Drawing;

public class AtmosphereTests : SceneTest
{
    private readonly Camera camera;

    public AtmosphereTests() =>
        camera = new SceneObject("camera").Add<Camera>(c => c.Transform.LocalPosition = new(0, 0, -10));

    private sealed class Stone : Renderer
    {
        /// <summary>
        /// Being lit, the white quad takes on the ambient colour, so its corners show the light
        /// itself.
        /// </summary>
        public override bool Lit => true;
        public override void Draw(DrawList list) => list.Quad(SharedMaterial, null, new(0, 0, 1, 1), null, Color.White);
    }

    [Theory]
    [InlineData(-4, "#FF8000", 0)]      // nearer than the haze begins, in its middle, behind it
    [InlineData(0, "#FF8000", 64)]
    [InlineData(9, "#FF8000", 128)]
    public void Light_and_haze_lie_over_what_stands_in_the_world(float depth, string light, int haze)
    {
        Atmosphere.AmbientMode = AmbientMode.Flat;
        Atmosphere.Ambient = Color.FromHex(light);
        // The camera stands at -10, so a stone at 0 is 10 away, halfway from 8 to 12: .5 * .5 *
        // 255 gives 64. At 9 it is 19 away and gets the full half, 128.
        Atmosphere.Haze = new(true, Color.White.WithAlpha(.5f), 8, 12);
        new SceneObject("stone").Add<Stone>().Transform.LocalPosition = new(0, 0, depth);
        Frame();
        Vertex corner = ((Recording)Graphics.Device).Batches[0].Vertices[0];
        Assert.Equal((Color.FromHex(light).Packed, haze), (corner.Color, (int)(corner.Flash >> 24)));
    }

    [Fact]
    public void A_flash_is_seen_through_the_haze()
    {
        Assert.Equal(new(1, 0, 0, .5f), Atmosphere.Over(new(1, 0, 0, .5f), Color.Clear));
        // The second colour lies on top and keeps its .5, the first keeps .5 * .5 = .25. Together
        // that is .75, of which red has .5 / .75 = .667.
        Color both = Atmosphere.Over(new(0, 0, 1, .5f), new(1, 0, 0, .5f));
        Assert.Equal((.667f, .333f, .75f), (MathF.Round(both.R, 3), MathF.Round(both.B, 3), both.A));
    }

    [Fact]
    public void The_live_virtual_camera_moves_the_main_one()
    {
        SceneObject low = new("low"), high = new("high");
        low.Transform.LocalPosition = new(1, 0, 0);
        high.Transform.LocalPosition = new(2, 0, 0);
        low.Add<VirtualCamera>(c => c.Lens = new(Size: 3));
        VirtualCamera first = high.Add<VirtualCamera>(c =>
        {
            c.Priority = 1;
            c.Lens = new(FieldOfView: 40, Dutch: 90, Mode: LensMode.Perspective);
        });
        Frame();
        Assert.Equal((new Vector3(2, 0, 0), 40f, false),
            (camera.Transform.Position, camera.FieldOfView, camera.Orthographic));
        // A roll of 90 degrees turns the camera's right side upwards.
        Assert.Equal(1, camera.Transform.Right.Y, 4);
        first.Enabled = false;
        Frame();
        Assert.Equal((new Vector3(1, 0, 0), 3f), (camera.Transform.Position, camera.Size));
    }
}
