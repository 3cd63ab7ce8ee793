using Engine;
using MapDesign;

namespace Brix.Match3;

/// <summary>On the view of a blocker that makes ice: tells when it begins and how it ends.</summary>
public sealed class IceMaker : Component
{
    public SceneEvent onMakeStart { get; } = new();
    public SceneEvent onMakeFinish { get; } = new();
    public SceneEvent onSpawnIce { get; } = new();

    protected override void OnCreated() => this.View().onInitialized.Bind(OnInitialized);

    private void OnInitialized()
    {
        var rest = (Fsm.StayIceMaker)Blackboard.Current!.Fsm.states[(int)Fsm.State.Stay]!;
        rest.onStart += onMakeStart.Raise;
        rest.onFinish += OnFinish;
    }

    private void OnFinish(bool placed)
    {
        if (placed) onSpawnIce.Raise();
        onMakeFinish.Raise();
    }
}
