using System.Numerics;
using Brix;
using Engine.Tests.Drawing;

namespace Engine.Tests.Figures;

public sealed class FigurePictureTests : PictureTest
{
    /// <summary>
    /// Draws a figure that fills the little picture, and counts the pixels that are neither empty
    /// nor as in the whole figure.
    /// </summary>
    private static (int Seen, int Mixed) Compare(Action<Puppet> change)
    {
        Picture whole = Draw(list => Show(list, _ => { })), changed = Draw(list => Show(list, change));
        int seen = 0, mixed = 0;
        for (int i = 0; i < whole.Pixels.Length; i += 4)
        {
            Span<byte> was = whole.Pixels.AsSpan(i, 3), now = changed.Pixels.AsSpan(i, 3);
            if (now.IndexOfAnyExcept((byte)0) < 0) continue;
            seen++;
            if (!now.SequenceEqual(was)) mixed++;
        }
        return (seen, mixed);
    }

    private static void Show(DrawList list, Action<Puppet> change)
    {
        var puppet = new Puppet("pebble");
        change(puppet);
        list.Matrix = Matrix4x4.CreateTranslation(32, 0, 0);
        puppet.Draw(list, new(.4f));
    }

    [FactWith(Need.OpenGl)]
    public void A_fading_figure_loses_whole_pixels_and_never_shows_its_parts_through_each_other()
    {
        int whole = Compare(_ => { }).Seen;
        var (seen, mixed) = Compare(p => p.Color = Color.White.WithAlpha(.5f));
        Assert.InRange(seen, whole / 4, whole * 3 / 4);
        Assert.InRange(mixed, 0, seen / 20); // where the grain's edges fall a little differently in two parts
        Assert.Equal(0, Compare(p => p.Color = Color.White.WithAlpha(0)).Seen);
    }

    [FactWith(Need.OpenGl)]
    public void A_dissolving_figure_goes_from_its_feet_up_with_a_golden_rim()
    {
        int whole = Compare(_ => { }).Seen;
        var (seen, gold) = Compare(p => p.Dissolve = .5f);
        Assert.InRange(seen, whole / 4, whole * 3 / 4);
        Assert.InRange(gold, 1, seen / 3);
        Assert.Equal(0, Compare(p => p.Dissolve = 1).Seen);

        Picture half = Draw(list => Show(list, p => p.Dissolve = .5f));
        int Rows(int from, int to) => Enumerable.Range(from, to - from).Sum(y =>
            Enumerable.Range(0, Side).Count(x => half[x, y] is not (0, 0, 0, _)));
        Assert.True(Rows(8, 36) > Rows(36, 64) * 2, "More is left above than below.");
    }

    [FactWith(Need.OpenGl)]
    public void A_coloured_outline_leaves_the_figure_as_it_is_and_flashes_with_it()
    {
        var red = new Color(1, 0, 0);
        var (seen, coloured) = Compare(p => p.Outline = red);
        Assert.InRange(coloured, 1, seen / 2);

        Picture plain = Draw(list => Show(list, p => p.Flash = Color.White));
        Picture outlined = Draw(list => Show(list, p =>
        {
            p.Outline = red;
            p.Flash = Color.White;
        }));
        Assert.Equal(plain.Pixels, outlined.Pixels);
    }

    [FactWith(Need.OpenGl)]
    public void Lights_add_to_what_lies_below()
    {
        Picture glow = Draw(list =>
        {
            list.Quad(Material.Sprite, null, new(0, 0, Side, Side), null, new(.5f, .5f, .5f));
            EffectLibrary.Find("glow").Draw(list, new(32, 32), 0, .3f);
        });
        var (r, g, b, _) = glow[32, 32];
        Assert.True(r > 240 && g > 220 && b > 150,
            $"{r}, {g}, {b} is not brighter than the grey below by the whole glow.");
    }
}
