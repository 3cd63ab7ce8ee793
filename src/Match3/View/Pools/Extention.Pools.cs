using System.Numerics;
using Engine;

namespace MapDesign;

public static partial class Extention
{
    /// <summary>Gives a template its pool, and so all that its views spawn.</summary>
    public static void InitializePool(this SceneObject? template, SceneObject parent)
    {
        if (template is null || Blackboard.ObjectPool.ContainsKey(template)) return;
        Blackboard.ObjectPool.Add(template, new(parent, 0, template.Get<ViewObject>()));
        foreach (IPoolOrigins spawner in template.GetAllBelow<IPoolOrigins>())
            foreach (SceneObject origin in spawner.Origins) origin.InitializePool(parent);
    }

    public static ViewObject DequeuePool(
        this SceneObject template, SceneObject? parent, Vector3 localPosition, int id) =>
        Blackboard.ObjectPool[template].Dequeue(parent, localPosition, id);

    /// <summary>
    /// The turn about the view axis that lets a picture, drawn pointing to the right, point that way.
    /// </summary>
    public static Quaternion Facing(this Vector3 way) =>
        Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(way.Y, way.X));

    /// <summary>The view that a component belongs to: the nearest on its object or above.</summary>
    public static ViewObject View(this Component part) => part.Object.GetUp<ViewObject>(inactive: true)
        ?? throw new InvalidOperationException(
            $"{part} belongs to no view. Add a MapDesign.Object to its template's root.");
}
