/*
 * Shows a scene that adapts to an upright or a wide window, with a camera and a panel that hold
 * one set of values for either case. All offers the same page in two window sizes, and Shelf lists
 * both. Build sets up the meadow, the cameras and the panel; Lens and Place only pack numbers into
 * the data for the orientation components.
 */
using System.Numerics;
using Brix;
using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Gallery.Entries;

/// <summary>Reacts to the shape of the window: make it wider than high, and back.</summary>
public sealed class Turning : IEntries
{
    public IEnumerable<IEntry> All => [new Page("orientation", 1080, 1920), new Page("orientation_wide", 1920, 1080)];

    /// <summary>
    /// The constructor takes arguments, so Shelf passes this type over in its search and meets it
    /// only through All.
    /// </summary>
    private sealed class Page(string name, int width, int height) : IEntry
    {
        public string Name => name;
        public (int Width, int Height) Size => (width, height);

        public void Build(SceneObject canvas)
        {
            // The field's camera comes nearer in a wide window.
            Diorama.Build("meadow");
            SceneObject view = new("View");
            Quaternion tilt = Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.Asin(.6f));
            view.Transform.LocalRotation = tilt;
            // Turning (0, 0, -60) by the tilt, with sine .6 and cosine .8, gives (0, 36, -48). The
            // view's own +Z axis then runs through the origin, which holds only while place and
            // rotation share one tilt.
            view.Transform.LocalPosition = Vector3.Transform(new(0, 0, -60), tilt);
            view.Add<VirtualCamera>(c => c.Lens = new(Size: 14, Far: 120));
            view.Add<OrientationOrthographicCamera>(o =>
            {
                o.OrientationData.PortraitData = Lens(14);
                o.OrientationData.LandscapeData = Lens(7.5f);
            });
            new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>(c => c.Background = Look.Color.Night0);

            // The panel stands at the lower edge, or at the right one.
            SceneObject text = Heading("").Center();
            SceneObject panel = Panel(Title("화면 방향").Center(), text, Small("창을 돌려 보세요.").Center());
            panel.Add<OrientationRectTransform>(o =>
            {
                o.OrientationData.PortraitData = Place(Vector2.Zero, new(1, 0), new(.5f, 0), new(0, 48), new(-96, 260));
                o.OrientationData.LandscapeData =
                    Place(new(1, 0), Vector2.One, new(1, .5f), new(-48, 0), new(420, -96));
            });
            panel.Add<OrientationEvent>(o =>
            {
                o.onPortrait.Bind(() => text.Get<Label>()!.Text = "세로");
                o.onLandscape.Bind(() => text.Get<Label>()!.Text = "가로");
            });
            panel.Under(canvas);
        }

        private static OrientationCamera.OrientatData Lens(float size) => new()
        {
            IsFirst = true,
            OrthographicSize = size,
            FieldOfView = 60,
            NearClipPlane = .1f,
            FarClipPlane = 120,
        };

        /// <summary>
        /// The offsets are worked out from place and size so that both descriptions agree. Upright,
        /// (0, 48) and (-96, 260) with pivot (.5, 0) give (48, 48) and (-48, 308): side margins of
        /// 48 and a height of 260.
        /// </summary>
        private static OrientationRectTransform.OrientatData Place(
            Vector2 min, Vector2 max, Vector2 pivot, Vector2 at, Vector2 size) => new()
            {
                IsFirst = true,
                AnchorMin = min,
                AnchorMax = max,
                Pivot = pivot,
                AnchoredPos = at,
                SizeDelta = size,
                OffsetMin = at - size * pivot,
                OffsetMax = at + size * (Vector2.One - pivot),
            };
    }
}
