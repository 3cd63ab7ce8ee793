/*
 * Shows two captures side by side above a meadow fight: the screen, taken when the button is
 * pressed, and a dancer seen by a camera of her own. Each capturing component hands its texture to
 * a RawImage through onCaptured. The dancer is kept apart by a layer that only her camera draws,
 * so the other cameras' masks are changed before hers is made.
 */
using Brix;
using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Gallery.Entries;

/// <summary>
/// A picture of the window when asked, and a dancing figure from a camera of its own, cut out for the interface.
/// </summary>
public sealed class Captures : IEntry
{
    private const int OwnLayer = 30;

    public string Name => "captures";
    public float At => 1;

    public void Build(SceneObject canvas)
    {
        FieldFights.Meadow.Build(() => new(0, Screen.Height * .5f, Screen.Width, Screen.Height * .45f));
        // Takes bit 30 out of the mask of each camera there is by now. After Dancer() this loop
        // would reach her camera as well, whose mask is that bit alone, and leave it nothing to
        // draw.
        foreach (Camera camera in Scenes.Roots.SelectMany(r => r.GetAllBelow<Camera>()))
            camera.CullingMask &= ~(1 << OwnLayer);

        RawImage shot = Picture(349), cut = Picture(380);
        // Hidden until the first capture gives it a texture.
        shot.Enabled = false;
        ScreenTexture screen = new SceneObject("Screen").Add<ScreenTexture>(s =>
            s.onCaptured.Bind(texture =>
            {
                shot.Texture = texture;
                shot.Enabled = true;
            }));
        Dancer().onCaptured.Bind(texture => cut.Texture = texture);
        Sheet(
            Line(16,
                Column(8, Well(shot.Object).Padded(new(12)).Aligned(.5f, .5f), Small("화면 사진").Center()).GrowX(),
                Column(8, Well(cut.Object).Padded(new(12)).Aligned(.5f, .5f), Small("투명한 그림").Center()).GrowX()),
            Primary("찍기", screen.Capture)).Pin(.5f, 1).Width(1080).Fitted(width: false).Under(canvas);
    }

    private static TransparentCapture Dancer()
    {
        SceneObject dancer = new("Dancer") { Layer = OwnLayer };
        // The dancer stands far to the side of the scene's origin, and her camera at nearly the
        // same x, 499.7.
        dancer.Transform.LocalPosition = new(500, 0, 0);
        FigureRenderer figure = dancer.Add<FigureRenderer>(f => f.Figure = "hero_boat");
        figure.Puppet.Play("victory", then: "victory");
        SceneObject eye = new("Eye");
        eye.Transform.LocalPosition = new(499.7f, 1.8f, -10);
        eye.Add<Camera>(c =>
        {
            c.Size = 3.1f;
            c.CullingMask = 1 << OwnLayer;
        });
        // The size matches the 380 by 620 picture that shows it, so the figure is not stretched.
        return eye.Add<TransparentCapture>(t => t.renderTexture = new(380, 620, "dancer"));
    }

    private static RawImage Picture(float width)
    {
        SceneObject part = SceneObject.Loose("Picture", rect: true).Size(width, 620);
        return part.Add<RawImage>(i => i.Hit = false);
    }
}
