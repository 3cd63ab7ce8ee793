using Brix.Kit;
using Engine;

namespace Brix;

/// <summary>The lantern eater as a shadow at the back of the field: he gulps, and is gone.</summary>
internal static class ShadowEffect
{
    public const string Address = "Assets/Effects/Shadow.effect";

    private const float Seconds = 2.1f, Fading = .2f;

    public static void Build(SceneObject root)
    {
        SceneObject body = new("Figure", root) { Layer = BlackboardQ5.Layer.Field };
        body.Transform.LocalPosition = new(2.2f, 0, 1.2f);
        body.Transform.LocalScale = new(.8f);
        Puppet shadow = body.Add(new FigureRenderer { Figure = "lanterneater" }).Puppet;
        shadow.FacesLeft = true;
        shadow.Color = Color.Clear;
        shadow.Play("attack", then: "idle");
        root.Add<Timeline>().Add(0, Seconds, share =>
            shadow.Color = Look.Color.Night4.WithAlpha(MathF.Min(1, MathF.Min(share, 1 - share) / Fading)));
    }
}
