using Engine;

namespace Brix;

/// <summary>
/// A computer that goes to sleep doesn't say so: its clock has simply leapt from one frame to the next. That time is
/// told afterwards as a pause, so that it pays as time away.
/// </summary>
internal sealed class SleepWatch : Component
{
    /// <summary>Seconds that no slow frame comes near.</summary>
    public const long Shortest = 60;

    private readonly Action look;
    private long lastFrame;

    public SleepWatch() => look = Look;

    protected override void OnLateFrame(float delta)
    {
        lastFrame = Web.Timer.Epoch;
        // Posted work comes first in a frame, before the battle makes a call at the new time.
        SceneLoop.Current.Post(look);
    }

    private void Look()
    {
        if (!Alive || !Enabled || Web.Timer.Epoch - lastFrame < Shortest) return;
        if (ApiGateway.Instance is not { WebServer.IsClosed: false } gateway) return;
        gateway.SendPause(lastFrame);
    }
}
