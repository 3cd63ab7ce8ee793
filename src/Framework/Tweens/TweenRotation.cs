using System.Numerics;
using Engine;

namespace Brix;

/// <summary>Turns its object. Each angle, in degrees, goes its own way, the long one too.</summary>
public class TweenRotation : ITween<Vector3>
{
    public enum Space
    {
        Local = 0,
        World = 1,
    }

    public override Vector3 From { get; set; }
    public override Vector3 To { get; set; }
    public Space space { get; set; }

    protected override Action<float> Evaluate() => share =>
    {
        Vector3 angles = From + (To - From) * share;
        if (space == Space.Local) Transform.LocalEulerAngles = angles;
        else Transform.EulerAngles = angles;
    };
}
