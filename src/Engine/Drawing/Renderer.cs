using System.Numerics;

namespace Engine;

/// <summary>
/// A component that cameras show. Renderers are drawn by queue, then sorting order, then from far to near.
/// </summary>
public abstract class Renderer : Component
{
    private static readonly List<Renderer> Shown = [];

    internal static List<Renderer> All => Shown;

    public int SortingOrder { get; set; }

    /// <summary>The point whose depth counts.</summary>
    public virtual Vector3 SortPoint => Transform.Position;

    /// <summary>Whether light and haze of the place lie over it; see <see cref="Atmosphere"/>.</summary>
    public virtual bool Lit => false;

    public int Queue => SharedMaterial.Queue;

    /// <summary>The material as it was given; changes show on everything that uses it.</summary>
    public Material SharedMaterial { get => field ?? Material.Sprite; set; }

    /// <summary>Draws itself; the list's matrix leads from the object's own coordinates to the world.</summary>
    public abstract void Draw(DrawList list);

    protected override void OnEnabled() => Shown.Add(this);
    protected override void OnDisabled() => Shown.Remove(this);

    internal static void Reset() => Shown.Clear();
}
