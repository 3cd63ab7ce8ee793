using System.Numerics;

namespace Engine;

/// <summary>
/// Keeps a flat picture facing the camera however its parent is turned, and shows that turn in the picture's own way.
/// It stands on the object of a figure or an effect.
/// </summary>
public sealed class Upright : Component
{
    public enum Turning
    {
        /// <summary>The picture looks the same in every direction.</summary>
        None,

        /// <summary>It is mirrored when the parent looks to the left. Figures always are.</summary>
        Mirror,

        /// <summary>It points where the parent does, as a missile.</summary>
        Aim,
    }

    private FigureRenderer? figure;
    private EffectRenderer? effect;

    public Turning Turn { get; set; }

    /// <summary>Who looks almost straight at the viewer or away keeps the side he had, or he would flicker.</summary>
    public static bool FacesLeft(Vector3 forward, bool before) => MathF.Abs(forward.X) < .15f ? before : forward.X < 0;

    /// <summary>
    /// The degrees of a direction on the screen. Seen from above, heights are shortened to 0.8 and depths to 0.6.
    /// </summary>
    public static float TurnOf(Vector3 way) => float.RadiansToDegrees(MathF.Atan2(.8f * way.Y + .6f * way.Z, way.X));

    protected override void OnCreated()
    {
        Transform.TurnsWithParent = false;
        figure = Object.Get<FigureRenderer>();
        effect = Object.Get<EffectRenderer>();
    }

    protected override void OnLateFrame(float delta)
    {
        if (Transform.Parent?.Forward is not { } forward) return;
        if (figure is { Figure: not null }) figure.Puppet.FacesLeft = FacesLeft(forward, figure.Puppet.FacesLeft);
        if (effect is null) return;
        if (Turn == Turning.Mirror) effect.Mirrored = FacesLeft(forward, effect.Mirrored);
        if (Turn == Turning.Aim) effect.Turn = TurnOf(forward);
    }
}
