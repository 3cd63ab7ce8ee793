using System.Numerics;
using Brix;
using Engine.Backend;

namespace Engine.Tests.Drawing;

/// <summary>Base of the tests that draw with the real device, without a display, and look at the pixels.</summary>
public abstract class PictureTest : SceneTest
{
    protected const int Side = 64;

    /// <summary>Draws on black with one unit per pixel from the lower left corner, and reads the screen.</summary>
    protected static Picture Draw(Action<DrawList> draw)
    {
        using Snapshot shot = Snapshot.Open(Side, Side);
        SceneLoop.Current.Draw += () =>
        {
            var list = new DrawList();
            Graphics.Device.Clear(Color.Black, new(0, 0, Side, Side));
            list.Begin(Matrix4x4.CreateOrthographicOffCenter(0, Side, 0, Side, -1, 1), new(0, 0, Side, Side));
            draw(list);
            list.End();
        };
        shot.Advance(0);
        return shot.Take();
    }

    /// <summary>The colour at a point counted from the lower left corner, as "#RRGGBB".</summary>
    protected static string At(Picture picture, int x, int y)
    {
        var (r, g, b, _) = picture[x, picture.Height - 1 - y];
        return $"#{r:X2}{g:X2}{b:X2}";
    }
}
