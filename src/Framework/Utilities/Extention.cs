using System.Diagnostics.CodeAnalysis;
using Engine;

namespace Brix.Core;

/// <summary>Small operations on scene objects and renderers.</summary>
public static partial class Extention
{
    /// <summary>Whether the object stands in a scene; a template stands in none.</summary>
    public static bool IsValidScene([NotNullWhen(true)] this SceneObject? target) =>
        target.Alive() && target.ScenePath.Length > 0;

    /// <summary>The names from the root down, joined with slashes; empty for no object.</summary>
    public static string HierarchyPath(this SceneObject? target) => target?.Transform.HierarchyPath() ?? "";

    public static Color SetAlpha(this Color color, float alpha) => color.WithAlpha(alpha);

    /// <summary>Other renderers than those of meshes are left alone.</summary>
    public static void SetSharedMesh(this Renderer renderer, Mesh? mesh)
    {
        if (renderer is MeshRenderer shown) shown.Mesh = mesh;
    }

    public static Mesh? GetSharedMesh(this Renderer renderer) => (renderer as MeshRenderer)?.Mesh;

    public static T GetComponentOrAdd<T>(this SceneObject target)
        where T : Component, new() => target.Get<T>() ?? target.Add<T>();

    /// <summary>Makes an instance of a loadable template, which ends with its release.</summary>
    public static BrixObject Spawn(this AssetReference asset, SceneObject? parent = null)
    {
        SceneObject made = asset.Instantiate(parent);
        if (made.Get<BrixObject>() is not { } target)
        {
            made.DestroyNow();
            throw new InvalidOperationException(
                $"\"{asset}\" can't be spawned: its template carries no BrixObject. Add one to the template's root.");
        }
        target.onReleased += released => released.Object.Destroy();
        return target;
    }
}
