using System.Numerics;
using Engine;
using MapDesign;

namespace Brix.Match3;

/// <summary>On the view of a blocker that throws tiles: tells when each flies, where to and what it is.</summary>
public sealed class ProductionFar : Component
{
    private Vector3 walkerInit;

    public required Transform walker { get; init; }

    /// <summary>Start and end of the flight, in seconds from now.</summary>
    public SceneEvent<RangeFloat> onTimeRange { get; } = new();
    public SceneEvent<Vector3> onPosition { get; } = new();
    public SceneEvent<Sprite?> onSprite { get; } = new();
    public SceneEvent onEnd { get; } = new();

    protected override void OnCreated()
    {
        walkerInit = walker.LocalPosition;
        this.View().onInitialized.Bind(OnInitialized);
    }

    private void OnInitialized()
    {
        walker.LocalPosition = walkerInit;
        Blackboard.Current!.AddEvent(OnEvent);
    }

    private void OnEvent(ObjectEvent e)
    {
        if (e != ObjectEvent.ProductionFar || Blackboard.eventValue is not Tile.Production production) return;
        int landing = production.delay + production.frame,
            end = Math.Max(landing, Blackboard.Current!.Tile.DestroyFrame);
        onTimeRange.Raise(new(production.delay * Clock.FixedStep, landing * Clock.FixedStep));
        onPosition.Raise((Vector3)production.obj.FieldPosition);
        onSprite.Raise(production.obj.Tile.Picture);
        Timer.Current!.Invoke(onEnd.Raise, end);
    }
}
