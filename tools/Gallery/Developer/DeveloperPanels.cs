/*
 * Puts the developer components on one panel, with the controls they need wired to them. The cheat
 * rows, the analytics button and the language buttons work from the moment the panel is built. The
 * mask sample comes later, in a posted action, because its component reads the drawn pixels once,
 * when it starts.
 */
using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Gallery.Entries;

/// <summary>The developers' own panels and samples, which have no door in the game.</summary>
public sealed class DeveloperPanels : IEntry
{
    public string Name => "developer";

    public void Build(SceneObject canvas)
    {
        SceneObject panel = Panel(
            Title("Cheat keys"),
            Column(Look.Space.Tight, SceneObject.Template(Cheat).Get(out SceneObject row)),
            Title("Notification"),
            Secondary("TestBtn").Get(out Button test),
            Title("Languages"),
            Line(Look.Space.Gap, Heading("…").GrowX().Get(out Label greeting)).Get(out SceneObject languages),
            Title("Mask"),
            Line(Look.Space.Gap, Picture(out RawImage source), Picture(out RawImage mask)));

        panel.Add<CheatKeys>(c =>
        {
            c.CheatKeyArrs = ["골드", "보석", "LV"];
            c.ItemObj = row;
        });
        test.Clicked.Bind(panel.Add<PushEx>().TestBtn);
        LocalizationManager greeter = panel.Add<LocalizationManager>(l => l.label = greeting);
        // The manager has no text for "fr", so that button shows the fallback to the English
        // "Hello".
        foreach (string code in (string[])["ko", "ja", "zh-cn", "fr"])
            languages.Holding(Secondary(code, () => greeter.SetLocalizedText(code)));
        panel.Add<Test>();
        panel.Add<RewardBox>();
        panel.Width(984).Pin(.5f, .5f).Fitted(width: false).Under(canvas);

        // The mask is made once there is a picture to make it of.
        var target = new RenderTarget(256, 256);
        source.Texture = target;
        SceneLoop.Current.Post(() =>
        {
            // The mask is taken from every fourth byte of the pixels, the alpha. Clearing to the
            // default colour leaves that at zero, so only the gold area inside it counts as
            // covered.
            Engine.Graphics.Device.SetTarget(target);
            Engine.Graphics.Device.Clear(default, new(0, 0, 256, 256));
            Engine.Graphics.Device.Clear(Look.Color.Gold, new(64, 64, 128, 128));
            Engine.Graphics.Device.SetTarget(null);
            var sample = panel.Add<StencilValueExample>(s =>
            {
                s.rawImage = source;
                s.targetMaterial = Material.Sprite.Copy();
            });
            // The mask texture is set on the material only when the sample starts, so it is
            // fetched again with each call of the hook instead of once here.
            SceneLoop.Current.FrameHook += _ => mask.Texture = sample.targetMaterial.Texture("_MaskTex");
        });
    }

    /// <summary>
    /// CheatKeys finds the label and the button of a row by the names "Title" and "Image", and the
    /// field by its type: keep them in step with its OnCreated.
    /// </summary>
    private static SceneObject Cheat() =>
        Row(
            Heading("").Named("Title").Width(200),
            Field("0").GrowX(),
            Secondary("Send").Named("Image"));

    private static SceneObject Picture(out RawImage image)
    {
        SceneObject picture = Layers().Size(256);
        image = picture.Add<RawImage>();
        return picture;
    }
}
