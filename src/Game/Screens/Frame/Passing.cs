using Engine;

namespace Brix;

/// <summary>
/// Lets a popup go that came by itself and can wait, when the player has had time to see it: he may be at his work, and
/// the fight goes on behind it. Whoever presses or scrolls something has a minute more, unless he presses beside it.
/// </summary>
internal sealed class Passing : Component
{
    private const float Stays = 12, StaysInUse = 60, Counts = 9;

    private float left;
    private bool isRead;

    public required Action Leave { get; init; }

    /// <summary>Counts the last seconds, for whoever still reads.</summary>
    public required Label Countdown { get; init; }

    /// <summary>It has gone, and nobody was there when it came or since.</summary>
    public required Action Missed { get; init; }

    public void Begin()
    {
        left = Stays;
        // Whoever watches the fight has seen it, though he moves nothing.
        isRead = !Arrivals.IsDeserted;
    }

    protected override void OnLateFrame(float delta)
    {
        if (left <= 0 || Screen.Unseen) return;
        isRead |= Input.Events.Count > 0;
        // A press beside it was meant for something else.
        bool isBeside = Input.Down && HitTest.At(Input.Position) == Object;
        if ((Input.Pressed || Input.Wheel != default) && !isBeside) left = StaysInUse;
        // He may be on his way to its button.
        else if (Input.Events.Count > 0) left = MathF.Max(left, Stays);
        left -= Clock.UnscaledDelta;
        Countdown.Text = left is > 0 and <= Counts ? $"{MathF.Ceiling(left)}" : "";
        if (left > 0) return;
        Leave();
        if (!isRead) Missed();
    }

    protected override void OnDisabled()
    {
        left = 0;
        Countdown.Text = "";
    }
}
