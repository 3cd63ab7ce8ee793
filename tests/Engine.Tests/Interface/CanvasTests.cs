using System.Numerics;
using Engine.Backend;

namespace Engine.Tests.Interface;

public class CanvasTests : InterfaceTest
{
    private static Camera AddCamera(bool orthographic)
    {
        SceneObject eye = new("Eye");
        eye.Transform.Position = new(3, 20, -30);
        eye.Transform.EulerAngles = new(37, 0, 0);
        return eye.Add<Camera>(c => c.Orthographic = orthographic);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ACanvasInFrontOfItsCameraLooksLikeAnOverlay(bool orthographic)
    {
        AddCamera(orthographic);
        Canvas.Mode = CanvasMode.Camera;
        SceneObject box = Box("Box", Canvas.Object, 200, 300);
        Screen.Resize(540, 960);
        Frame();

        Vector2 corner = Canvas.ToScreen(box.Transform.Position);
        Assert.Equal((100, 810), (MathF.Round(corner.X, 2), MathF.Round(corner.Y, 2)));
        Assert.Same(box, HitTest.At(new(149, 761)));
        Assert.Null(HitTest.At(new(151, 761)));
        Assert.Equal(4, Assert.Single(((Recording)Graphics.Device).Batches).Vertices.Length);

        Canvas.Mode = CanvasMode.Overlay;
        Frame();
        Assert.Equal(new(100, 150, 50, 50), Seen(box));
    }

    [Fact]
    public void AnOverlayLiesOnWhatStandsInTheWorld()
    {
        AddCamera(true);
        SceneObject sign = new("Sign", rect: true);
        sign.Transform.Position = new(3, 0, 0);
        sign.Transform.LocalScale = new(.02f);
        sign.Add<Canvas>(c =>
        {
            c.Mode = CanvasMode.World;
            c.SortingOrder = 99;
        });
        SceneObject board = Box("Board", sign, width: 100, height: 100);
        Frame();
        Vector2 seen = sign.Get<Canvas>()!.ToScreen(board.Rect!.ToWorld(new(50, -50, 0)));

        Assert.Same(board, HitTest.At(seen));
        SceneObject cover = Box("Cover", Canvas.Object, 0, 0, 1080, 1920);
        Assert.Same(cover, HitTest.At(seen));
    }
}
