using Engine;

namespace Brix.Match3;

/// <summary>Hands what happens to the board as a whole on to scene events, while it is enabled.</summary>
public sealed class FieldEvent : Component
{
    public enum Event { AllStay, OffStay, Shuffle, DisablePlayTip }

    public readonly record struct _FieldEvent(Event fieldEvent, SceneEvent onEvent);

    public bool bindOnEnabled { get; set; } = true;
    public _FieldEvent[] fieldEvents { get; set; } = [];

    public void BindEvents()
    {
        Unbind();
        Blackboard.onAllStayTiles += OnAllStay;
        Blackboard.onOffStayTiles += OnOffStay;
        Blackboard.onShuffle += OnShuffle;
        PlayTips.onDisable += OnPlayTip;
    }

    public void OnShuffle(Queue<(int From, int To)>? moves)
    {
        if (moves is not null) Raise(Event.Shuffle);
    }

    protected override void OnEnabled()
    {
        if (bindOnEnabled) BindEvents();
    }

    protected override void OnDisabled() => Unbind();

    private void Unbind()
    {
        Blackboard.onAllStayTiles -= OnAllStay;
        Blackboard.onOffStayTiles -= OnOffStay;
        Blackboard.onShuffle -= OnShuffle;
        PlayTips.onDisable -= OnPlayTip;
    }

    private void OnAllStay() => Raise(Event.AllStay);

    private void OnOffStay() => Raise(Event.OffStay);

    private void OnPlayTip() => Raise(Event.DisablePlayTip);

    private void Raise(Event happened)
    {
        foreach (_FieldEvent entry in fieldEvents)
            if (entry.fieldEvent == happened) entry.onEvent.Raise();
    }
}
