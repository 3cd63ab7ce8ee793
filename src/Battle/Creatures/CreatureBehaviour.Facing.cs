using System.Numerics;
using Engine;

namespace Brix.IdleGame;

// The creature's own object is never turned: its models are.
public sealed partial class CreatureBehaviour
{
    /// <summary>What turns with the creature.</summary>
    public List<Transform> Models { get; } = [];

    public Vector3 Position
    {
        get => Transform.Position;
        set => Transform.Position = value;
    }

    public Quaternion Rotation
    {
        get;
        set
        {
            field = value;
            foreach (Transform model in Models) model.Rotation = value;
        }
    } = Quaternion.Identity;

    public Vector3 Forward
    {
        get => Vector3.Transform(Vector3.UnitZ, Rotation);
        set => Rotation = Rotations.Look(value, Vector3.UnitY);
    }

    /// <summary>The angles of the models, in degrees. Setting them leaves <see cref="Rotation"/> as it is.</summary>
    public Vector3 Angles
    {
        get => Models.Count > 0 ? Models[0].EulerAngles : Vector3.Zero;
        set
        {
            foreach (Transform model in Models) model.EulerAngles = value;
        }
    }

    public void AddModel(Transform? model)
    {
        if (model is null || Models.Contains(model)) return;
        Models.Add(model);
        model.Rotation = Rotation;
    }

    public void RemoveModel(Transform model) => Models.RemoveUnorderedAt(model);
}
