/*
 * Checks the helpers for scene objects, screen positions, cameras and debugging output. The tests
 * build small hierarchies, call one helper and compare the result with positions worked out by
 * hand. Those that depend on layout or drawing run Frame first, so that rectangles and recorded
 * batches are up to date. Square makes the overlapping rectangles for the covering test.
 */
using System.Numerics;
using Brix;
using Brix.Core;
using Engine;

namespace Framework.Tests.Utilities;

public class SceneHelperTests : FrameworkTest
{
    [Fact]
    public void Rows_begin_with_their_template_and_are_used_again()
    {
        SceneObject list = new("List"), row = SceneObject.Blueprint("Row", _ => { }, list);
        row.Transform.LocalPosition = Vector3.One;
        SceneObject[] rows = row.InstantiateSceneObjects(3, ["a", "b", "c"]);
        // The template is itself the first row, so three rows need only two copies.
        Assert.Equal([row, .. list.Children.Skip(1)], rows);
        Assert.Equal(["a", "b", "c"], list.Children.Select(r => r.Name));
        Assert.Equal(Vector3.One, rows[2].Transform.LocalPosition);

        // Asked for fewer rows, it hands back the same array with its length unchanged. Asked for
        // four, it adds just one object to the three that exist.
        Assert.Same(rows, row.InstantiateSceneObjects(1, array: rows));
        Assert.Equal(4, row.InstantiateSceneObjects(4, array: rows).Length);
        Assert.Equal(4, list.Children.Count);

        // Even for zero rows the array holds the template, which is switched off instead of
        // removed.
        Assert.Equal([row], row.InstantiateSceneObjects(0));
        Assert.False(row.Active);
    }

    [Fact]
    public void Paths_are_told_from_a_root_or_from_the_top()
    {
        SceneObject top = new("Top"), middle = new("중간", top), low = new("Low", middle);
        Assert.Equal("Top/중간/Low", low.HierarchyPath());
        // The root passed in is left out of the path, whereas without one the path begins with the
        // topmost object.
        Assert.Equal("중간/Low", low.Transform.HierarchyPath(top.Transform));
        Assert.Equal("", ((SceneObject?)null).HierarchyPath());
        Assert.Equal((true, false), (low.IsValidScene(), SceneObject.Template("T", _ => { }).IsValidScene()));
    }

    [Fact]
    public void An_element_is_found_where_it_is_seen_unless_something_covers_it()
    {
        SceneObject surface = new("Surface", rect: true);
        Canvas canvas = surface.Add<Canvas>();
        RectTransform below = Square("Below", surface), above = Square("Above", surface);
        Frame();
        // The square is 100 wide and centred at (540, 960), so its corner lies 50 less on both
        // axes.
        Assert.Equal(new Rect(490, 910, 100, 100), below.ToScreenRect(canvas));
        // Both squares lie in the same place and the later sibling covers the earlier. The third
        // check names the covering object as one to ignore, so the lower square counts as seen.
        Assert.Equal((true, false, true),
            (above.RaycastCheck(canvas), below.RaycastCheck(canvas), below.RaycastCheck(canvas, above.Object)));
        // A shift of 200 is more than the width of 100, so nothing covers the lower square any
        // longer.
        above.AnchoredPosition = new(200, 0);
        Frame();
        Assert.True(below.RaycastCheck(canvas));
        Assert.Null(TransformExtention.RaycastRectTranform(new(5, 5)));
    }

    [Fact]
    public void A_camera_tells_where_it_sees_the_ground()
    {
        Camera camera = new SceneObject("Camera").Add<Camera>(c =>
        {
            c.Orthographic = false;
            c.FieldOfView = 90;
            c.Far = 100;
        });
        camera.Transform.LocalPosition = new(0, 10, 0);
        var corners = new Vector3[4];
        // The camera stands 10 high and looks level, with 45 degrees to either side of its axis.
        // Its lower edge therefore meets the ground 10 ahead, and bits 0 and 3 mark the corners
        // that do. The upper edge never comes down, so corner 1 stays at the far distance of 100,
        // at height 10 + 100 = 110.
        Assert.Equal(0b1001, camera.CalculateFrustumCornersProjectionY(0, corners));
        Assert.Equal((0, 10), (corners[0].Y, MathF.Round(corners[0].Z, 3)));
        Assert.Equal(110, corners[1].Y, 2);
    }

    [Fact]
    public void Watched_values_stand_below_their_own_branch()
    {
        Brix.Debug.DataLog(5, "a", "b");
        Brix.Debug.DataListAdd("x", "a", "list");
        Brix.Debug.DataLog(6);
        Assert.Equal(5, Table.DataFind(Data.Root, 0, "Debug", "a", "b"));
        Assert.Equal(["x"], (ListObject)Table.DataFind(Data.Root, 0, "Debug", "a", "list")!);
        Brix.Debug.DataListClear("a", "list");
        Assert.Empty((ListObject)Table.DataFind(Data.Root, 0, "Debug", "a", "list")!);
        // The table is reached statically, so the branch is removed here to keep it from later
        // tests.
        Data.Root.Remove("Debug");

        // The message is both thrown and logged, which the next line confirms.
        Assert.Equal("no", Assert.Throws<InvalidOperationException>(() => Brix.Debug.LogException("no")).Message);
        Assert.Equal(["no"], TakeLog());
    }

    [Fact]
    public void Lines_are_seen_for_their_time()
    {
        var device = (Engine.Backend.Recording)Graphics.Device;
        new SceneObject("Camera").Add<Camera>();
        Brix.Debug.DrawRay(Vector3.Zero, Vector3.UnitX, duration: .05f);
        // This line has no duration and is drawn anew in each step, while the ray is drawn once
        // and lasts .05 seconds.
        SceneLoop.Current.StepHook += _ => Brix.Debug.DrawLine(Vector3.Zero, Vector3.UnitY, depthTest: false);
        Frame();
        Frame();
        // Each line takes four vertices, so 8 means that both are seen. After five frames, about
        // .083 seconds, the ray has run out and 4 remain.
        Assert.Equal(8, device.Batches.Sum(b => b.Vertices.Length));
        for (int i = 0; i < 3; i++) Frame();
        Assert.Equal(4, device.Batches.Sum(b => b.Vertices.Length));
    }

    private static RectTransform Square(string name, SceneObject parent)
    {
        SceneObject made = new(name, parent, rect: true);
        made.Add<HitArea>();
        return made.Rect!;
    }
}
