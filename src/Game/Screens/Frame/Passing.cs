using Engine;

namespace Brix;

/// <summary>
/// Lets a popup go that came by itself and can wait, when the player has had time to see it: he may be at his work, and
/// the fight goes on behind it. For somebody who has left it waits. Whoever presses or scrolls anything closes it
/// himself.
/// </summary>
internal sealed class Passing : Component
{
    private const float Stays = 12;

    private float left;

    public required Action Leave { get; init; }

    public void Begin() => left = Stays;

    protected override void OnLateFrame(float delta)
    {
        if (left <= 0 || !Arrivals.IsAttended) return;
        if (Input.Pressed || Input.Wheel != default) left = 0;
        // He may be on his way to its button.
        else if (Input.Events.Count > 0) left = Stays;
        else if ((left -= Clock.UnscaledDelta) <= 0) Leave();
    }

    protected override void OnDisabled() => left = 0;
}
