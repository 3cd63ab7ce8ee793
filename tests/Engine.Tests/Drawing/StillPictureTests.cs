using System.Numerics;
using Brix;
using Engine.Backend;

namespace Engine.Tests.Drawing;

/// <summary>
/// Where the processor draws, only what has changed is drawn anew. The picture must be that of a list which draws all.
/// </summary>
public sealed class StillPictureTests : SceneTest
{
    private const int Width = 300, Height = 200;

    [TheoryWith(Need.OpenGl)]
    [InlineData(0)]
    [InlineData(10)]
    public void Whatever_changes_the_picture_is_the_same_as_if_all_were_drawn_anew(int rests)
    {
        using Snapshot shot = Snapshot.Open(Width, Height);
        Texture texture = new(2, 2, TextureFormat.Rgba,
            [255, 0, 0, 255, 0, 0, 255, 255, 0, 255, 0, 255, 255, 255, 255, 255]);
        RenderTarget target = new(8, 8);
        Color colour = Color.White, ground = new(.2f, .3f, .4f);
        Rect moving = new(100, 20, 60, 60), clip = new(0, 0, 120, 200), part = new(0, 0, .5f, .5f);
        uint flash = 0;
        Material own = Material.Sprite.Copy();
        bool isSeen = true, isAbove = true;
        DrawList still = new() { Merges = true, Still = new() }, plain = new() { Merges = true };

        (string Name, Action Change)[] changes =
        [
            ("nothing", () => { }),
            ("nothing for a while", Rest),
            ("a place", () => moving = moving with { X = 130 }),
            ("a colour", () => colour = new(0, 1, 0, .5f)),
            ("a flash", () => flash = new Color(1, 0, 0, .5f).Packed),
            ("a picture's part", () => part = part with { X = .5f }),
            ("a picture's row", () => part = part with { Y = .5f }),
            ("a material", () => own.Blend = Blend.Multiply),
            ("a texture's pixels", () => texture.Update(0, 0, 1, 1, [255, 255, 0, 255])),
            ("its memory", () => still.Still.Forget()),
            ("what is drawn into a target", () => Fill(target, new(1, 0, 1, 1))),
            ("a copy of the screen", () => Graphics.CopyScreen(target)),
            ("the order", () => isAbove = false),
            ("a clip", () => clip = clip with { Width = 30 }),
            ("a clip's place", () => clip = clip with { X = 50 }),
            ("what lies beneath", () => { Rest(); ground = new(1, 1, 0); }),
            ("it is gone", () => isSeen = false),
            ("it is back", () => isSeen = true),
            ("the window's width", () => Screen.Resize(Width + 70, Height)),
            ("the window's height", () => Screen.Resize(Width + 70, Height + 130)),
            ("nothing since then", Rest),
        ];
        Fill(target, new(0, 1, 1, 1));
        Rest();
        foreach ((string name, Action change) in changes)
        {
            for (int i = 0; i < rests; i++) Show(still);
            change();
            Picture kept = Show(still), whole = Show(plain);
            int off = kept.Pixels.Zip(whole.Pixels, (a, b) => Math.Abs(a - b)).Max();
            Assert.True(off <= 2, $"After a change of {name} the picture is off by {off}.");
        }

        void Rest()
        {
            for (int i = 0; i < 10; i++) Show(still);
        }

        Picture Show(DrawList list)
        {
            Graphics.BeginFrame();
            Graphics.Device.Clear(ground, new(0, 0, Screen.Width, Screen.Height));
            list.Begin(Matrix4x4.CreateOrthographicOffCenterLeftHanded(0, Screen.Width, 0, Screen.Height, -1, 1),
                new(0, 0, Screen.Width, Screen.Height));
            // Most of it stands still, or all would be drawn anew.
            for (int i = 0; i < 20; i++)
                list.Quad(Material.Sprite, null, new(i * 15.5f, i % 3 * 60.5f, 12, 50), null, new(.1f * (i % 10), .5f, 1, .8f));
            list.Quad(Material.Sprite, null, new(120, 50, 150, 150), null, new(.3f, .2f, .1f));
            list.Quad(Material.Sprite, null, new(-90, -90, 50, 50), null, Color.White);
            list.Quad(Material.Sprite, null, new(Width + 90, Height - 8, 50, 50), null, Color.White);
            list.Quad(Material.Sprite, null, new(10, Height + 90, 50, 50), null, Color.White);
            list.Quad(own, null, new(200, 100, 30, 30), null, new(.5f, 1, .5f));
            list.Quad(Material.Sprite, texture, new(240, 100, 30, 30), part, Color.White);
            if (isAbove) Moving();
            list.Quad(Material.Sprite, texture, new(110, 30, 20, 20), null, Color.White);
            if (!isAbove) Moving();
            list.PushClip(clip);
            list.Quad(Material.Sprite, target, new(10, 120, 100, 40), null, Color.White);
            list.PopClip();
            list.End();
            Graphics.EndFrame();
            return shot.Take();

            void Moving()
            {
                if (isSeen) list.Quad(Material.Sprite, null, moving, null, colour, flash);
            }
        }
    }

    [Fact]
    public void What_stands_still_costs_a_single_copy()
    {
        Processor device = new();
        Graphics.Use(device);
        Screen.Resize(640, 640);
        DrawList list = new() { Still = new() };
        int moves = 0, time = 0;

        Frames(10);
        Assert.Equal((0, 1), Frames(1));
        int textures = device.Textures;
        moves = 1;
        Assert.Equal(1, Frames(1).Drawn);
        moves = 0;
        Frames(2);
        Assert.Equal((0, 1), Frames(1));

        // Where most of it moves nothing is kept.
        moves = 60;
        Assert.Equal((100, 0), Frames(10));
        moves = 0;
        Frames(10);
        Assert.Equal((0, 1), Frames(1));
        Screen.Resize(700, 640);
        Frames(10);
        Assert.Equal(textures, device.Textures);

        (int Drawn, int Copied) Frames(int count)
        {
            for (int frame = 0; frame < count; frame++)
            {
                time++;
                Graphics.BeginFrame();
                list.Begin(Matrix4x4.CreateOrthographicOffCenterLeftHanded(0, Screen.Width, 0, Screen.Height, -1, 1),
                    new(0, 0, Screen.Width, Screen.Height));
                for (int i = 0; i < 100; i++)
                {
                    int x = i % 10 * 64 + 10 + (i < moves ? time % 9 : 0), y = i / 10 * 64 + 10;
                    list.Quad(Material.Sprite, null, new(x, y, 20, 20), null, Color.White);
                }
                list.End();
                Graphics.EndFrame();
            }
            Assert.DoesNotContain(0, device.Goes.Select(go => go.IndexCount));
            ILookup<bool, Batch> goes = device.Goes.ToLookup(go => go.Texture is RenderTarget);
            return (goes[false].Sum(go => go.IndexCount / 6), goes[true].Sum(go => go.IndexCount / 3));
        }
    }

    private static void Fill(RenderTarget target, Color colour)
    {
        Graphics.Target = target;
        Graphics.Device.Clear(colour, new(0, 0, target.Width, target.Height));
        Graphics.Target = null;
    }
}
