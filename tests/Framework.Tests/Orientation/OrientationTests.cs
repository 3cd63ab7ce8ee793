/*
 * Checks how elements, a canvas and a camera take on the values kept for a window's direction when
 * it turns. Tests resize the screen and run frames: OrientationSystem tells of the turn first, and
 * an element follows with its own event in a later frame. IsFirst marks data that already holds
 * values; without it, the present values are noted at the first turn.
 */
using System.Numerics;
using Brix;
using Engine;

namespace Framework.Tests.Orientation;

public class OrientationTests : FrameworkTest
{
    private readonly List<string> calls = [];

    public OrientationTests() => MakePump();

    [Fact]
    public void A_turn_is_told_once_and_elements_have_moved_when_theirs_is()
    {
        OrientationRectTransform element = new SceneObject("Element", rect: true).Add<OrientationRectTransform>(o =>
        {
            o.OrientationData.LandscapeData = new()
            {
                IsFirst = true,
                AnchorMin = Vector2.One,
                AnchorMax = Vector2.One,
                Pivot = Vector2.One,
                SizeDelta = new(40),
                OffsetMin = new(-40),
            };
            o.onPortrait.Bind(() => calls.Add("element tall"));
            // Reads the size inside the event, so the 40 expected later proves that the element
            // had moved before it told.
            o.onLandscape.Bind(() => calls.Add($"element wide {o.Recttrans.SizeDelta.X}"));
        });
        OrientationSystem system = OrientationSystem.Instance!;
        system.onUpdatedOrientation.Add(wide => calls.Add($"turned {wide}"));
        system.onLandscape.Bind(() => calls.Add("wide"));
        Frame();
        Frame();
        // Distinct allows the start to be told more than once; the system tells no turn here.
        Assert.Equal(["element tall"], calls.Distinct());

        calls.Clear();
        Screen.Resize(1920, 1080);
        Frame();
        // The element's own event must not be among these yet; it comes with the next frames, and
        // just once.
        Assert.Equal(["wide", "turned True"], calls);
        Frame();
        Frame();
        Assert.Equal("element wide 40", Assert.Single(calls.Skip(2)));

        // Same size, other safe area: this must tell the area alone and no turn.
        Screen.Resize(1920, 1080, new(50, 0, 1870, 1080));
        system.onUpdateSafeArea.Add(area => calls.Add($"safe from {area.X}"));
        Frame();
        Assert.Equal(["safe from 50"], calls.Skip(3));

        Screen.Resize(1080, 1920);
        Frame();
        Frame();
        Assert.Contains("element tall", calls);

        calls.Clear();
        Screen.Resize(1920, 1080);
        Frame();
        // Destroyed while wide, the element must not answer the turn back.
        element.Object.DestroyNow();
        Screen.Resize(1080, 1920);
        Frame();
        Frame();
        Assert.DoesNotContain("element tall", calls);
    }

    [Fact]
    public void A_canvas_notes_what_was_never_noted_and_changes_with_the_next_turn()
    {
        SceneObject surface = new("Surface", rect: true);
        ReferenceScaler scaler = surface.Add<ReferenceScaler>(s => s.Match = 1);
        OrientationCanvas canvas = surface.Add<OrientationCanvas>();
        Frame();
        Screen.Resize(1920, 1080);
        Frame();
        // The first wide turn finds nothing noted, so it stores the scaler's present values and
        // leaves the resolution as it was.
        Assert.Equal((true, new Vector2(1080, 1920)),
            (canvas.OrientationData.LandscapeData.IsFirst, scaler.ReferenceResolution));
        canvas.OrientationData.LandscapeData.ReferenceResolution = new(1920, 1080);
        // The data was changed while the window is wide, so turning away and back applies it.
        // Match was noted as 1 and comes back with it.
        Screen.Resize(1080, 1920);
        Frame();
        Screen.Resize(1920, 1080);
        Frame();
        Assert.Equal((new Vector2(1920, 1080), 1f), (scaler.ReferenceResolution, scaler.Match));
    }

    [Fact]
    public void A_wide_window_shows_the_same_width_of_the_world()
    {
        Screen.Resize(2400, 1080);
        Camera camera = new SceneObject("Camera").Add<Camera>();
        SceneObject view = new("View"), target = new("Target");
        target.Transform.LocalPosition = new(5, 0, 0);
        view.Add<CameraFollow>(f =>
        {
            f.Target = target.Transform;
            // Without damping the camera reaches the target plus the offset at once: (5, 0, 0) +
            // (0, 1, -20).
            f.Damping = Vector3.Zero;
        });
        view.Add<VirtualCamera>();
        view.Add<OrientationOrthographicCamera>(o => o.OrientationData.LandscapeData = new()
        {
            IsFirst = true,
            OrthographicSize = 10,
            NearClipPlane = .1f,
            FarClipPlane = 50,
            FollowOffset = new(0, 1, -20),
        });
        Frame();
        Frame();
        // Half the width shown at 16:9 is 10 * 16 / 9, about 17.8. This window is 20:9, so a size
        // of 8 shows the same width.
        Assert.Equal((8f, 50f), (MathF.Round(camera.Size, 4), camera.Far));
        Assert.Equal(new(5, 1, -20), camera.Transform.Position);
    }
}
