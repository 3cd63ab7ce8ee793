/*
 * Checks the OpenGL device by the pixels it leaves: effects, blending, clips, orientation,
 * stretched frames and shaders. Each test hands its drawing to Draw, which runs it inside a frame
 * on a black square of 64 pixels, one unit each, and returns the picture for At to sample from the
 * lower left. Colours are compared as exact hex strings, so even a change in rounding shows. The
 * shader tests first swap the content catalogue, since Shader.Find inside the drawing looks there.
 */
using System.Numerics;
using Brix;

namespace Engine.Tests.Drawing;

public class DeviceTests : PictureTest
{
    private static readonly Color Red = new(1, 0, 0), Blue = new(0, 0, 1);
    /// <summary>
    /// Covers 16 to 48 both ways, so the pixel at 32, 32 lies inside it and the one at 8, 32
    /// outside.
    /// </summary>
    private static readonly Rect Middle = new(16, 16, 32, 32);

    /// <summary>
    /// A flash of .5 is packed as 128 of 255, which leaves 127 of the red and adds 128 of blue: 7F
    /// and 80. Full grey turns pure red into about .3 of white, 4C. Fully dissolved, nothing covers
    /// the black ground.
    /// </summary>
    [TheoryWith(Need.OpenGl)]
    [InlineData(0f, 0f, 0f, "#FF0000")]
    [InlineData(.5f, 0f, 0f, "#7F0080")]
    [InlineData(0f, 1f, 0f, "#4C4C4C")]
    [InlineData(0f, 0f, 1f, "#000000")]
    public void PicturesFlashTurnGreyAndDissolve(float flash, float grey, float dissolve, string expected)
    {
        Picture picture = Draw(list =>
        {
            // Its neighbour has no effect.
            list.Quad(Material.Sprite, null, new(48, 0, 16, 16), null, Blue);
            list.Quad(Material.Sprite, null, Middle, null, Red, Blue.WithAlpha(flash).Packed,
                VertexEffect.Pack(dissolve, grey));
        });
        Assert.Equal(expected, At(picture, 32, 32));
        Assert.Equal("#000000", At(picture, 8, 32));
    }

    /// <summary>
    /// Half-transparent red goes over solid blue. Alpha halves the blue, Add keeps it whole,
    /// Multiply halves it and adds no red. None drops the blue, yet its red is 80 and not FF,
    /// because the colour is already weighted by its alpha.
    /// </summary>
    [TheoryWith(Need.OpenGl)]
    [InlineData(Blend.Alpha, "#80007F")]
    [InlineData(Blend.Add, "#8000FF")]
    [InlineData(Blend.Multiply, "#00007F")]
    [InlineData(Blend.None, "#800000")]
    public void ColoursMixAsTheMaterialSays(Blend blend, string expected)
    {
        Picture picture = Draw(list =>
        {
            Material material = Material.Sprite.Copy();
            material.Blend = blend;
            list.Quad(Material.Sprite, null, Middle, null, Blue);
            list.Quad(material, null, Middle, null, Red.WithAlpha(.5f));
        });
        Assert.Equal(expected, At(picture, 32, 32));
    }

    [FactWith(Need.OpenGl)]
    public void ClipsLieInsideEachOtherAndFollowTheMatrix()
    {
        Picture picture = Draw(list =>
        {
            // The matrix moves both clips 8 to the right: the first spans x 8 to 32, the second x
            // 24 to 72 and y 16 to 32. Only x 24 to 32 and y 16 to 32 is in both, however large
            // the quad.
            list.Push(Matrix4x4.CreateTranslation(8, 0, 0));
            list.PushClip(new(0, 0, 24, 64));
            list.PushClip(new(16, 16, 48, 16));
            list.Quad(Material.Sprite, null, new(-64, -64, 256, 256), null, Red);
            list.PopClip();
            list.PopClip();
            list.Pop();
        });
        // One sample in the middle of each 8 pixel cell. Cell 3 of the row is x 24 to 32; cells 2
        // and 3 of the column are y 16 to 32.
        string row = string.Concat(Enumerable.Range(0, 8).Select(i =>
            At(picture, i * 8 + 4, 20) == "#FF0000" ? 'x' : '.'));
        string column = string.Concat(Enumerable.Range(0, 8).Select(i =>
            At(picture, 28, i * 8 + 4) == "#FF0000" ? 'x' : '.'));
        Assert.Equal(("...x....", "..xx...."), (row, column));
    }

    [FactWith(Need.OpenGl)]
    public void PicturesStandUprightOnTheScreenInTargetsAndInCopies()
    {
        string[] seen = new string[3];
        Draw(list =>
        {
            // Red above, blue below.
            using var texture = new Texture(1, 2, TextureFormat.Rgba, [255, 0, 0, 255, 0, 0, 255, 255]);
            using var target = new RenderTarget(16, 16);
            using var copy = new RenderTarget(Side, Side);
            // The picture goes from texture to target, to screen, to copy, and each stage is read,
            // so a flip at any stage shows. Reading happens in here because the texture and both
            // targets are disposed when the drawing ends.
            Graphics.Copy(texture, target);
            Graphics.Copy(target, null);
            Graphics.CopyScreen(copy);
            Picture[] pictures = [target.Read(), Graphics.Device.Read(null), copy.Read()];
            for (int i = 0; i < 3; i++)
                seen[i] = At(pictures[i], 8, pictures[i].Height - 1) + " over " + At(pictures[i], 8, 0);
        });
        Assert.All(seen, s => Assert.Equal("#FF0000 over #0000FF", s));
    }

    [FactWith(Need.OpenGl)]
    public void FramesKeepTheirCornersWhenStretched()
    {
        Picture picture = Draw(list =>
        {
            var pixels = new byte[12 * 12 * 4];
            for (int i = 0; i < 144; i++)
            {
                // The remainder is the column and the quotient the row. The outer four pixels on
                // each side become red and the inner 4 by 4 blue: i = 65 is column 5, row 5, so
                // blue.
                bool border = i % 12 is < 4 or > 7 || i / 12 is < 4 or > 7;
                (pixels[i * 4], pixels[i * 4 + 2], pixels[i * 4 + 3]) = border
                    ? ((byte)255, (byte)0, (byte)255)
                    : ((byte)0, (byte)255, (byte)255);
            }
            var sprite = new Sprite(new Texture(12, 12, TextureFormat.Rgba, pixels)) with { Border = new(4, 4, 4, 4) };
            list.Sprite(sprite, new Rect(0, 0, 64, 32), Color.White);
        });
        Assert.Equal(["#FF0000", "#0000FF", "#0000FF", "#FF0000"],
            new[] { 2, 24, 40, 61 }.Select(x => At(picture, x, 16)));
        Assert.Equal(["#FF0000", "#0000FF", "#0000FF", "#FF0000"],
            new[] { 2, 14, 18, 29 }.Select(y => At(picture, 32, y)));
    }

    [FactWith(Need.OpenGl)]
    public void ADamagedShaderNamesItsPlaceAndIsReplacedByAStandIn()
    {
        using var content = new TemporaryContent(
            ("shaders/vertex", File.ReadAllText("content/shaders/vertex.glsl")),
            ("shaders/common", File.ReadAllText("content/shaders/common.glsl")),
            ("shaders/broken", "void main()\n{\n    colour = nonsense;\n}\n"));
        Content.Catalogue = content.Catalogue;
        Picture picture = Draw(list =>
        {
            list.Quad(new Material(Shader.Find("broken")), null, new(0, 0, 32, 64), null, Color.White);
            list.Quad(new Material(Shader.Find("absent")), null, new(32, 0, 32, 64), null, Color.White);
        });
        string[] log = TakeLog();
        // The faulty statement is the third line of the shader's own text, so the number in the
        // message counts from there, whatever is compiled along with it.
        Assert.StartsWith("Shader \"broken\" is replaced by a stand-in: shaders/broken.glsl:3: ", log[0]);
        Assert.Equal(
            "Shader \"absent\" is replaced by a stand-in: There is no file \"shaders/absent\" in the content.", log[1]);
        // Both the shader that fails to compile and the one that is missing still draw, in
        // magenta.
        Assert.Equal(("#FF00FF", "#FF00FF"), (At(picture, 16, 32), At(picture, 48, 32)));
    }

    [FactWith(Need.OpenGl)]
    public void MaterialsBringValuesTexturesAndKeywords()
    {
        using var content = new TemporaryContent(
            ("shaders/vertex", File.ReadAllText("content/shaders/vertex.glsl")),
            ("shaders/common", File.ReadAllText("content/shaders/common.glsl")),
            ("shaders/mixed", """
                uniform vec4 glow; uniform float amount; uniform sampler2D mask;
                void main()
                {
                    colour = glow * amount * texture(mask, uv);
                #ifdef INVERTED
                    colour.rgb = 1.0 - colour.rgb;
                #endif
                    colour.a = 1.0;
                }
                """));
        Content.Catalogue = content.Catalogue;
        Picture picture = Draw(list =>
        {
            var plain = new Material(Shader.Find("mixed"));
            plain.Set("glow", new Color(1, .4f, 0));
            plain.Set("mask", new Texture(1, 1, TextureFormat.Rgba, [255, 255, 255, 255]));
            // The plain material sets no amount itself and takes this one; the inverted one sets
            // its own, which wins over the global.
            Graphics.Globals.Set("amount", .5f);
            // Copied after glow and mask are set, so it carries both, while the keyword set on the
            // copy leaves the plain material as it was.
            Material inverted = plain.Copy();
            inverted.Keyword("INVERTED", true);
            inverted.Set("amount", 1f);
            list.Quad(plain, null, new(0, 0, 32, 64), null, Color.White);
            list.Quad(inverted, null, new(32, 0, 32, 64), null, Color.White);
        });
        // Plain gives (1, .4, 0) * .5 = (.5, .2, 0), or 80 33 00. Inverted gives 1 - (1, .4, 0) =
        // (0, .6, 1), or 00 99 FF.
        Assert.Equal(("#803300", "#0099FF"), (At(picture, 16, 32), At(picture, 48, 32)));
    }
}
