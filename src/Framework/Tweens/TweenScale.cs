/*
 * Evaluate returns a delegate that blends From towards To by a share and writes the object's local
 * scale.
 */
using System.Numerics;
using Engine;

namespace Brix;

/// <summary>Scales its object, by itself or as seen in the world.</summary>
public class TweenScale : ITween<Vector3>
{
    public enum Space
    {
        Local = 0,
        World = 1,
    }

    public override Vector3 From { get; set; } = Vector3.One;
    public override Vector3 To { get; set; } = Vector3.One;
    public Space space { get; set; }

    protected override Action<float> Evaluate() => share =>
    {
        Vector3 scale = From + (To - From) * share;
        // A world scale of 3 under a parent scaled by 2 is stored as 1.5; without a parent, world
        // and local agree.
        if (space == Space.World && Transform.Parent is { } parent)
            scale = new(Part(scale.X, parent.LossyScale.X),
                Part(scale.Y, parent.LossyScale.Y), Part(scale.Z, parent.LossyScale.Z));
        Transform.LocalScale = scale;
    };

    /// <summary>
    /// An axis flattened to 0 by the parent gives 0, not infinity or NaN.
    /// </summary>
    private static float Part(float scale, float outer) => outer == 0 ? 0 : scale / outer;
}
