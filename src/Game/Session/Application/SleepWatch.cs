using Engine;

namespace Brix;

/// <summary>
/// A computer that goes to sleep doesn't say so: its clock has simply leapt, maybe in the midst of a frame. That time
/// is told afterwards as a pause, so that it pays as time away. It comes before any other call of the new time.
/// </summary>
internal sealed class SleepWatch : Component
{
    /// <summary>Seconds that no slow frame comes near.</summary>
    public const long Shortest = 60;

    private long awake;

    protected override void OnEnabled()
    {
        awake = Web.Timer.Epoch;
        ApiGateway.Instance!.onCalling.Add(Look);
    }

    protected override void OnDisabled() => ApiGateway.Instance?.onCalling.Remove(Look);

    protected override void OnLateFrame(float delta) => Look();

    private void Look()
    {
        long before = awake;
        awake = Web.Timer.Epoch;
        if (awake - before >= Shortest && ApiGateway.Instance is { WebServer.IsClosed: false } gateway)
            gateway.SendPause(before);
    }
}
