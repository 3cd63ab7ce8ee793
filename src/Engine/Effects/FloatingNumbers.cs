using System.Numerics;
using Brix;

namespace Engine;

/// <summary>Numbers that pop up over the struck, rise and fade. At most six at once: the oldest makes room.</summary>
public sealed class FloatingNumbers : Renderer
{
    private const int Most = 6;
    private const float Life = .6f, PopTime = .12f, PopSize = 1.35f, Rise = 70, FadeTime = .2f;

    private sealed class Number
    {
        public readonly TextLayout Text = new();
        public Vector3 At;
        public float Age = Life;
    }

    private readonly Number[] numbers = [.. Enumerable.Range(0, Most).Select(_ => new Number())];

    /// <summary>Shows a number with its middle on the place.</summary>
    public void Show(string text, Vector3 at, TextStyle style)
    {
        Number free = numbers.MaxBy(n => n.Age)!;
        free.Text.Set(text, style);
        (free.At, free.Age) = (at, 0);
    }

    public override void Draw(DrawList list)
    {
        foreach (Number number in numbers)
        {
            if (number.Age >= Life) continue;
            float size = PopSize + (1 - PopSize) * MathF.Min(1, number.Age / PopTime), fade = MathF.Min(1, (Life - number.Age) / FadeTime);
            Vector2 middle = number.Text.Size / 2;
            list.Matrix = Matrix4x4.CreateScale(size, size, 1) * Matrix4x4.CreateTranslation(0, Rise * number.Age / Life, 0) * PictureSpace.ToWorld * Matrix4x4.CreateTranslation(number.At);
            list.Text(number.Text, new(-middle.X, middle.Y), Color.White.WithAlpha(fade));
        }
    }

    protected override void OnFrame(float delta)
    {
        foreach (Number number in numbers) number.Age += delta;
    }
}
