/*
 * Drives an iterator one stretch at a time. Component.Run makes the first Advance; after a
 * stretch, Queue hands the routine to Routines or, when it waits for another routine, to that
 * one's waiters. End, reached when the iterator finishes, throws or is stopped, takes it off its
 * owner and moves its waiters on.
 */
namespace Engine;

/// <summary>A handle to work spread over frames, written as an iterator. It ends with its owner's object.</summary>
public sealed class Routine
{
    private readonly RoutineSteps steps;
    private bool running;
    private List<Routine>? waiters;
    private Wait? wait;
    private double due;
    private long since;

    internal Routine(Component owner, IEnumerator<Wait?> steps, string name)
    {
        Owner = owner;
        this.steps = new(steps);
        Name = name;
    }

    public bool Done { get; private set; }
    public string Name { get; }
    internal Component Owner { get; }

    /// <summary>
    /// Except for step and end-of-frame waits, nothing is due in the frame it was queued in: a null
    /// wait queued in frame 7 is due from frame 8.
    /// </summary>
    internal bool IsDue => wait switch
    {
        Wait.StepWait or Wait.EndOfFrameWait => true,
        _ when Clock.Frame <= since => false,
        Wait.Seconds => Clock.Time >= due,
        Wait.RealSeconds => Clock.RealTime >= due,
        Wait.Until until => until.Load.Done,
        _ => true,
    };

    /// <summary>Runs the next stretch and queues the routine for what it then waits for.</summary>
    internal void Advance()
    {
        if (Done || running) return;
        running = true;
        bool more = false;
        try
        {
            // A wait for no routine, or for a finished one, costs no frame: the next stretch runs
            // at once.
            do more = steps.MoveNext();
            while (more && !Done && steps.Current is Wait.For { Other: null or { Done: true } });
        }
        catch (Exception e)
        {
            Log.Error(e, Owner.Object);
            more = false;
        }
        running = false;

        // Stopped from inside its own stretch: End has already run, but left the disposal to this
        // line because the iterator was still executing.
        if (Done) Dispose();
        else if (more) Queue(steps.Current);
        else End(byItself: true);
    }

    internal void Stop()
    {
        if (Done) return;
        if (running) Done = true;
        End(byItself: false);
    }

    private void Queue(Wait? wait)
    {
        this.wait = wait;
        since = Clock.Frame;
        if (wait is Wait.For { Other: { } other })
        {
            (other.waiters ??= []).Add(this);
            return;
        }
        due = wait switch
        {
            Wait.Seconds s => Clock.Time + s.Length,
            Wait.RealSeconds s => Clock.RealTime + s.Length,
            _ => 0,
        };
        Routines.Queue(this, wait);
    }

    private void End(bool byItself)
    {
        // Set before the waiters move on, so that one waiting for this routine again runs through
        // instead of joining the list being walked.
        Done = true;
        Owner.Forget(this);
        if (!running) Dispose();
        if (waiters is null) return;
        foreach (Routine waiter in waiters)
        {
            if (waiter.Done) continue;
            // After a finished or failed run the waiters go on inside this call; after a stop, in
            // the next frame.
            if (byItself) waiter.Advance();
            else waiter.Queue(null);
        }
    }

    private void Dispose()
    {
        try { steps.Dispose(); }
        catch (Exception e) { Log.Error(e, Owner.Object); }
    }
}
