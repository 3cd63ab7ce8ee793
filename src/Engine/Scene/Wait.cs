namespace Engine;

/// <summary>Something under way that a routine can wait for: a load, a download, a request.</summary>
public interface ILoad
{
    bool Done { get; }
}

/// <summary>
/// What a routine waits for. Yielding null waits for the next frame. Waits hold no state and may be reused, but for
/// <see cref="Nested"/>.
/// </summary>
public abstract record Wait
{
    private Wait() { }

    /// <summary>Until the next frame's hooks have run.</summary>
    public static Wait Frame { get; } = new FrameWait();
    /// <summary>Until a fixed step is over; the one under way counts.</summary>
    public static Wait Step { get; } = new StepWait();
    /// <summary>Until the frame's picture is complete.</summary>
    public static Wait EndOfFrame { get; } = new EndOfFrameWait();

    /// <summary>Scaled seconds: they stand still at time scale 0.</summary>
    public sealed record Seconds(double Length) : Wait;
    public sealed record RealSeconds(double Length) : Wait;
    /// <summary>Until another routine has ended, however it ended.</summary>
    public sealed record For(Routine? Other) : Wait;
    public sealed record Until(ILoad Load) : Wait;
    /// <summary>Until these steps of the same routine are through: see <see cref="RoutineSteps"/>.</summary>
    public sealed record Nested(IEnumerator<Wait?> Steps) : Wait;

    internal sealed record FrameWait : Wait;
    internal sealed record StepWait : Wait;
    internal sealed record EndOfFrameWait : Wait;
}
