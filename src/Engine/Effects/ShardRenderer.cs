using System.Numerics;
using Brix;

namespace Engine;

/// <summary>Small copies of a picture that fly apart, tumble and fall.</summary>
public sealed class ShardRenderer : Renderer
{
    private const float GoldenAngle = 2.4f, Fall = .9f;

    /// <summary>The picture that breaks up. It need not be seen itself.</summary>
    public required SpriteRenderer Source { get; init; }
    public int Count { get; set; } = 6;

    /// <summary>How far the fastest flies, in units.</summary>
    public float Reach { get; set; } = 1;

    /// <summary>0 to 1.</summary>
    public float Age { get; set; }

    public override void Draw(DrawList list)
    {
        if (Source.Sprite is not { } sprite || Age <= 0) return;
        Vector3 place = Transform.Position;
        float flown = Easing.Out.At(Age), left = 1 - Age * Age;
        for (int i = 0; i < Count; i++)
        {
            // No two cells burst alike, and none needs chance for it.
            float angle = i * GoldenAngle + place.X * 1.7f + place.Y * 2.9f,
                pace = .55f + .45f * (i * 3 % Count) / Count;
            Vector2 way = new(MathF.Cos(angle), MathF.Sin(angle));
            Vector2 at = way * (Reach * pace * flown) - Vector2.UnitY * (Fall * Age * Age);
            float turn = angle + Age * (i % 2 == 0 ? 5 : -5);
            list.Push(Matrix4x4.CreateRotationZ(turn) * Matrix4x4.CreateTranslation(at.X, at.Y, 0));
            list.Sprite(sprite, Vector2.Zero, Color.White, (.5f - .22f * pace) * left / Source.PixelsPerUnit);
            list.Pop();
        }
    }
}
