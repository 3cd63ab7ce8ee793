using System.Numerics;
using Engine;

namespace MapDesign;

/// <summary>Base of all that places the board's camera, which is on the same object.</summary>
public abstract class CameraTransform : Component
{
    public static CameraTransform? instance { get; private set; }

    public Transform? tm { get; private set; }
    public Camera? _camera { get; private set; }

    /// <summary>Where the camera has been put.</summary>
    public Vector3 initPosition { get; protected set; }

    public abstract void InitPosition();

    protected override void OnCreated()
    {
        instance = this;
        tm = Transform;
        _camera = Object.Get<Camera>();
    }

    protected override void OnDestroyed()
    {
        if (instance == this) instance = null;
        tm = null;
        _camera = null;
    }
}
