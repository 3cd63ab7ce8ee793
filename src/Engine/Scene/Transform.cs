using System.Numerics;

namespace Engine;

/// <summary>A place in space: position, rotation and size.</summary>
public readonly record struct Placement(Vector3 Position, Quaternion Rotation, Vector3 Scale);

/// <summary>
/// Where an object stands, relative to its parent and in the world. Left-handed: y up, forward +z;
/// a turn by a about y looks towards (sin a, 0, cos a).
/// </summary>
public class Transform
{
    private Matrix4x4 matrix;
    private bool settled;
    private Vector3 position;

    internal Transform(SceneObject target) => Object = target;

    public SceneObject Object { get; }
    public Transform? Parent => Object.Parent?.Transform;

    /// <summary>Goes up with every change of the world placement, so that what is built from it can tell.</summary>
    public int Version { get; private set; }

    public virtual Vector3 LocalPosition
    {
        get => position;
        set
        {
            if (position == value) return;
            position = value;
            Invalidate();
        }
    }

    public Quaternion LocalRotation
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Invalidate();
        }
    } = Quaternion.Identity;

    public Vector3 LocalScale
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Invalidate();
        }
    } = Vector3.One;

    /// <summary>
    /// False: the parent's turn moves it, but doesn't turn it. Its local rotation is then one of the world.
    /// </summary>
    public bool TurnsWithParent
    {
        get;
        set
        {
            field = value;
            Invalidate();
        }
    } = true;

    /// <summary>Degrees about x, y and z, each from 0 to 360, applied in the order z, x, y.</summary>
    public Vector3 LocalEulerAngles
    {
        get => Rotations.ToEuler(LocalRotation);
        set => LocalRotation = Rotations.Euler(value);
    }

    public Vector3 Position
    {
        get => LocalToWorld.Translation;
        set => LocalPosition = Parent?.ToLocal(value) ?? value;
    }

    public Quaternion Rotation
    {
        get => TurnsWithParent && Parent is { } parent ? parent.Rotation * LocalRotation : LocalRotation;
        set => LocalRotation = TurnsWithParent && Parent is { } parent
            ? Quaternion.Conjugate(parent.Rotation) * value
            : value;
    }

    public Vector3 EulerAngles
    {
        get => Rotations.ToEuler(Rotation);
        set => Rotation = Rotations.Euler(value);
    }

    /// <summary>The size in the world; exact as long as no parent is both turned and stretched unevenly.</summary>
    public Vector3 LossyScale => Parent is { } parent ? parent.LossyScale * LocalScale : LocalScale;

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);
    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public Matrix4x4 LocalToWorld
    {
        get
        {
            Settle();
            return matrix;
        }
    }

    internal Placement World
    {
        get => new(Position, Rotation, LossyScale);
        set
        {
            Position = value.Position;
            Rotation = value.Rotation;
            Vector3 above = Parent?.LossyScale ?? Vector3.One;
            LocalScale = new(
                Share(value.Scale.X, above.X), Share(value.Scale.Y, above.Y), Share(value.Scale.Z, above.Z));
        }
    }

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, LocalToWorld);

    /// <summary>The point as this transform sees it; its own origin where a size of 0 leaves no answer.</summary>
    public Vector3 ToLocal(Vector3 world) =>
        Matrix4x4.Invert(LocalToWorld, out Matrix4x4 inverse) ? Vector3.Transform(world, inverse) : Vector3.Zero;

    /// <summary>Marks the placement of this object and all below it as changed.</summary>
    internal void Invalidate()
    {
        if (!settled && Version > 0) return;
        settled = false;
        Version++;
        // PERF: by index, for an enumerator of the read-only list would be allocated.
        for (int i = 0; i < Object.Children.Count; i++) Object.Children[i].Transform.Invalidate();
    }

    internal virtual void CopyFrom(Transform other)
    {
        LocalPosition = other.LocalPosition;
        LocalRotation = other.LocalRotation;
        LocalScale = other.LocalScale;
    }

    /// <summary>
    /// Works out what depends on the parent. Parents settle first, so a settled transform has none that is not.
    /// </summary>
    protected void Settle()
    {
        if (settled) return;
        Parent?.Settle();
        settled = true;
        Measure();
        matrix = Matrix4x4.CreateScale(LocalScale)
            * Matrix4x4.CreateFromQuaternion(LocalRotation)
            * Matrix4x4.CreateTranslation(LocalPosition);
        if (Parent is not { } parent) return;
        if (TurnsWithParent)
        {
            matrix *= parent.matrix;
            return;
        }
        matrix *= Matrix4x4.CreateScale(parent.LossyScale);
        matrix.Translation = Vector3.Transform(LocalPosition, parent.matrix);
    }

    private protected virtual void Measure() { }

    private static float Share(float world, float above) => above == 0 ? 0 : world / above;
}
