using System.Numerics;
using Brix;
using Brix.Kit;
using Engine;

namespace Gallery.Entries;

/// <summary>
/// Lights that draw ribbons behind them on their way around a fight: few rows, and the same with rounded corners.
/// </summary>
public sealed class Trails : IEntry
{
    public string Name => "trail";
    public (int Width, int Height) Size => (1080, 1300);
    public float At => 1.3f;

    public void Build(SceneObject canvas)
    {
        FieldFights.Meadow.Build(canvas);
        Fly(new(-1.5f, 2, -1), Look.Color.Gold, 0);
        Fly(new(2, 2.6f, -1), Look.Clay("sky").Light, 3);
    }

    private static void Fly(Vector3 middle, Color color, int corner)
    {
        SceneObject light = new("Light");
        light.Add<EffectRenderer>(e =>
        {
            e.Effect = "fly";
            e.Scale = 2.4f;
            e.SortingOrder = 150;
        });
        light.Add<Eight>(e => e.Middle = middle);
        light.Add<BrixTrail>(t =>
        {
            t.duration = .7f;
            t.corner = corner;
            t.points = [new(0, -.16f, 0), new(0, .16f, 0)];
            t.material = new(Shader.Find("trail"), Tint(color)) { Blend = Blend.Add, Queue = 3100 };
        });
    }

    private static Texture Tint(Color color) =>
        new(1, 1, TextureFormat.Rgba, BitConverter.GetBytes(color.Packed), "trail");

    private sealed class Eight : Component
    {
        public Vector3 Middle { get; set; }

        protected override void OnStep(float step)
        {
            float t = (float)(Clock.Time * 3.4);
            Transform.LocalPosition = Middle + new Vector3(MathF.Sin(t) * 2.2f, MathF.Sin(t * 2) * 1.1f, 0);
            Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ,
                MathF.Atan2(MathF.Cos(t * 2) * 2.2f, MathF.Cos(t) * 2.2f));
        }
    }
}
