using Brix.Kit;
using Engine;

namespace Brix;

/// <summary>A cursor that lies above its control would cut that one's red dot: so it shows the same.</summary>
internal sealed class DotAbove : Component
{
    private SceneObject dot = null!;

    /// <summary>Whose dot it repeats, if that is to be.</summary>
    public SceneObject? Control { get; set; }

    protected override void OnCreated() => Object.Holding(dot = Parts.Dot().Hidden());

    protected override void OnLateFrame(float delta) =>
        dot.Active = Control.Alive() && Control!.Find(dot.Name) is { Active: true };
}
