using System.Numerics;
using Engine;

namespace Brix;

/// <summary>
/// Moves its object, in the parent's space, in the world, or beside the parent without turning with it.
/// </summary>
public class TweenPosition : ITween<Vector3>
{
    public enum Space
    {
        Local = 0,
        World = 1,
        Offset = 2,
    }

    public override Vector3 From { get; set; }
    public override Vector3 To { get; set; }
    public Space space { get; set; }
    public Space _Space => space;

    protected override Action<float> Evaluate() => share =>
    {
        Vector3 position = From + (To - From) * share;
        switch (space)
        {
            case Space.Local: Transform.LocalPosition = position; break;
            case Space.World: Transform.Position = position; break;
            case Space.Offset: Transform.Position = (Transform.Parent?.Position ?? Vector3.Zero) + position; break;
        }
    };
}
