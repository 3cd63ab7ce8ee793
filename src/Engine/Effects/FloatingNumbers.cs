using System.Numerics;
using Brix;

namespace Engine;

/// <summary>Numbers that pop up over the struck, rise and fade. At most six at once: the oldest makes room.</summary>
public sealed class FloatingNumbers : Renderer
{
    private const int Most = 6;
    private const float Life = .6f, PopTime = .12f, PopSize = 1.35f, Rise = 70, FadeTime = .2f;

    /// <summary>So many square px of covering are as bad as one px further from the struck.</summary>
    private const float CostOfDistance = 6;

    /// <summary>So many are as bad as pushing out a number that has only just come.</summary>
    private const float CostOfNumber = 2500;

    /// <summary>Low down a number stands among the figures, and may be taken for another's.</summary>
    private const float CostOfLowPlace = 1500;

    /// <summary>Between two numbers, for their outlines and the pop of the newer.</summary>
    private static readonly Vector2 Gap = new(16, 6);

    /// <summary>Around a bar: x 1 is just beside it, y counts in a number's heights.</summary>
    private static readonly Vector2[] Places =
    [
        new(0, .8f), new(0, 1.4f), new(0, 2), new(0, 2.6f), new(0, 3.2f),
        new(1.1f, -.3f), new(1.1f, .8f), new(1.1f, 1.4f), new(1.1f, 2), new(1.1f, 2.6f),
        new(-1.1f, -.3f), new(-1.1f, .8f), new(-1.1f, 1.4f), new(-1.1f, 2), new(-1.1f, 2.6f),
        new(1.1f, -1.3f), new(-1.1f, -1.3f),
    ];

    private sealed class Number
    {
        public readonly TextLayout Text = new();
        public Vector3 At;
        public float Age = Life;
    }

    private readonly Number[] numbers = [.. Enumerable.Range(0, Most).Select(_ => new Number())];

    /// <summary>
    /// Where the picture ends at either side, on the world's x axis. A number stays inside however the camera moves.
    /// </summary>
    public Func<(float Left, float Right)?>? Sides { get; set; }

    /// <summary>Shows a number with its middle on the place.</summary>
    public void Show(string text, Vector3 at, TextStyle style)
    {
        Number free = Oldest();
        free.Text.Set(text, style);
        free.At = at;
        free.Age = 0;
    }

    /// <summary>
    /// Shows a number above or beside a life bar: at the nearest place where it covers least of the bars and of the
    /// other numbers. Those that it would still cover make room. Where it would be cut everywhere, it isn't shown.
    /// </summary>
    /// <param name="bars">
    /// The middles of all bars that are shown, and of whatever else of that size is to stay free.
    /// </param>
    /// <param name="covers">Where a number would be hidden, in px from the struck's bar.</param>
    public void ShowBeside(
        string text, Vector3 bar, TextStyle style, ReadOnlySpan<Vector3> bars, ReadOnlySpan<Rect> covers = default)
    {
        Number free = Oldest();
        free.Age = Life;
        free.Text.Set(text, style);
        Vector2 size = Extent(free), best = default;
        float least = float.MaxValue;
        foreach (Vector2 place in Places)
        {
            Vector2 offset = new(place.X * (size.X + LifeBar.Size.X) / 2, place.Y * size.Y);
            if (!ComesOut(ref offset, size, covers)) continue;
            float cost = Covered(PictureSpace.Seen(bar) + offset, size, bars)
                + offset.Length() * CostOfDistance + (place.Y < -1 ? CostOfLowPlace : 0);
            if (cost < least)
            {
                least = cost;
                best = offset;
            }
        }
        if (least == float.MaxValue) return;
        foreach (Number other in numbers)
            if (Overlap(PictureSpace.Seen(bar) + best, size, other) > 0) other.Age = Life;
        free.At = bar + new Vector3(best * PictureSpace.Pixel, 0);
        free.Age = 0;
    }

    public override void Draw(DrawList list)
    {
        if (Array.TrueForAll(numbers, static number => number.Age >= Life)) return;
        (float Left, float Right)? sides = Sides?.Invoke();
        foreach (Number number in numbers)
        {
            if (number.Age >= Life) continue;
            float size = PopSize + (1 - PopSize) * MathF.Min(1, number.Age / PopTime);
            float fade = MathF.Min(1, (Life - number.Age) / FadeTime);
            Vector2 middle = number.Text.Size / 2;
            list.Matrix = Matrix4x4.CreateScale(size, size, 1) * Matrix4x4.CreateTranslation(0, Risen(number), 0)
                * PictureSpace.ToWorld * Matrix4x4.CreateTranslation(Inside(number, size, sides));
            list.Text(number.Text, new(-middle.X, middle.Y), Color.White.WithAlpha(fade));
        }
    }

    protected override void OnFrame(float delta)
    {
        foreach (Number number in numbers) number.Age += delta;
    }

    private static Vector3 Inside(Number number, float size, (float Left, float Right)? sides)
    {
        if (sides is not (var left, var right)) return number.At;
        float half = (number.Text.Size.X + Gap.X) / 2 * size * PictureSpace.Pixel.X;
        return left + half > right - half
            ? number.At
            : number.At with { X = Math.Clamp(number.At.X, left + half, right - half) };
    }

    private Number Oldest()
    {
        Number oldest = numbers[0];
        foreach (Number number in numbers)
            if (number.Age > oldest.Age) oldest = number;
        return oldest;
    }

    /// <summary>
    /// Bars stand still, so the first half of the way up counts; numbers rise together and keep their distance.
    /// </summary>
    private float Covered(Vector2 middle, Vector2 size, ReadOnlySpan<Vector3> bars)
    {
        const float barWeight = 3;
        Vector2 way = new(0, Rise / 2);
        float covered = 0;
        foreach (Vector3 bar in bars)
            covered += barWeight * Overlap(middle + way / 2, size + way, PictureSpace.Seen(bar), LifeBar.Size);
        // However little it is covered, a number goes: the younger it is, the greater the loss.
        foreach (Number other in numbers)
            if (Overlap(middle, size, other) > 0) covered += CostOfNumber * (1 - other.Age / Life);
        return covered;
    }

    /// <summary>
    /// Moves a place out from under what covers it, by the shortest way. The number's way up counts until it fades.
    /// </summary>
    private static bool ComesOut(ref Vector2 place, Vector2 size, ReadOnlySpan<Rect> covers)
    {
        const int tries = 4;
        Vector2 way = new(0, Rise * (1 - FadeTime / Life)), room = (size + way + Gap) / 2;
        for (int i = 0; i < tries; i++)
        {
            Vector2 middle = place + way / 2, step = default;
            foreach (Rect cover in covers)
            {
                Vector2 apart = middle - cover.Center, common = room + cover.Size / 2 - Vector2.Abs(apart);
                if (common.X <= 0 || common.Y <= 0) continue;
                step = common.X < common.Y
                    ? new(MathF.CopySign(common.X, apart.X), 0)
                    : new(0, MathF.CopySign(common.Y, apart.Y));
                break;
            }
            if (step == default) return true;
            place += step;
        }
        return false;
    }

    /// <summary>Digits fill their size, not their whole line.</summary>
    private static Vector2 Extent(Number number) => new(number.Text.Size.X, number.Text.Style!.Size);

    private static float Overlap(Vector2 middle, Vector2 size, Number other) => other.Age < Life
        ? Overlap(middle, size + Gap, PictureSpace.Seen(other.At) + new Vector2(0, Risen(other)), Extent(other))
        : 0;

    private static float Risen(Number number) => Rise * number.Age / Life;

    private static float Overlap(Vector2 a, Vector2 sizeA, Vector2 b, Vector2 sizeB)
    {
        Vector2 common = Vector2.Min(a + sizeA / 2, b + sizeB / 2) - Vector2.Max(a - sizeA / 2, b - sizeB / 2);
        return MathF.Max(0, common.X) * MathF.Max(0, common.Y);
    }
}
