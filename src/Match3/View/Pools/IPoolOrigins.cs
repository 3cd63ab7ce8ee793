using Engine;

namespace MapDesign;

/// <summary>A view that spawns further templates, which need pools too.</summary>
public interface IPoolOrigins
{
    IEnumerable<SceneObject> Origins { get; }
}

/// <summary>Marks a member that holds a template of a pooled view.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class ObjectCheckAttribute : Attribute;
