using System.Numerics;
using Engine;

namespace Brix;

/// <summary>Puts its object back to its parent's place, turn and size, for events to call.</summary>
public class TransformInitialize : Component
{
    public void InitialzePosition() => Transform.LocalPosition = Vector3.Zero;
    public void InitialzeRotation() => Transform.LocalRotation = Quaternion.Identity;
    public void InitialzeScale() => Transform.LocalScale = Vector3.One;

    public void InitialzeAll()
    {
        InitialzePosition();
        InitialzeRotation();
        InitialzeScale();
    }
}
