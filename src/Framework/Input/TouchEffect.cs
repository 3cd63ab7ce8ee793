using System.Numerics;
using Engine;

namespace Brix;

/// <summary>
/// Shows an effect wherever the player touches the screen. Each one switches itself off when it is over.
/// </summary>
public sealed class TouchEffect : Component
{
    private readonly List<SceneObject> pools = new(3);

    /// <summary>The template of the effect.</summary>
    public required SceneObject effect { get; init; }

    protected override void OnStarted()
    {
        for (int i = 0; i < 3; i++) Make();
        BehaviourManager.AddEvent(BehaviourManager.Mode.LateFrame, Touch);
    }

    protected override void OnDestroyed() => BehaviourManager.RemoveEvent(BehaviourManager.Mode.LateFrame, Touch);

    private SceneObject Make()
    {
        SceneObject made = effect.Clone(Object);
        made.Active = false;
        pools.Add(made);
        return made;
    }

    private void Touch(float delta)
    {
        if (!Input.Down) return;
        SceneObject shown = pools.Find(o => !o.Active) ?? Make();
        shown.Transform.Position = new Vector3(Input.Position, 0);
        shown.Active = true;
    }
}
