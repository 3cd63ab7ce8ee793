namespace Engine;

/// <summary>A handle to work spread over frames, written as an iterator. It ends with its owner's object.</summary>
public sealed class Routine
{
    private readonly IEnumerator<Wait?> _steps;
    private bool _running;
    private List<Routine>? _waiters;
    private Wait? _wait;
    private double _due;
    private long _since;

    internal Routine(Component owner, IEnumerator<Wait?> steps, string name) => (Owner, _steps, Name) = (owner, steps, name);

    public bool Done { get; private set; }
    public string Name { get; }
    internal Component Owner { get; }

    internal bool IsDue => _wait switch
    {
        Wait.StepWait or Wait.EndOfFrameWait => true,
        _ when Clock.Frame <= _since => false,
        Wait.Seconds => Clock.Time >= _due,
        Wait.RealSeconds => Clock.RealTime >= _due,
        Wait.Until until => until.Load.Done,
        _ => true,
    };

    /// <summary>Runs the next stretch and queues the routine for what it then waits for.</summary>
    internal void Advance()
    {
        if (Done || _running) return;
        _running = true;
        bool more = false;
        try
        {
            do more = _steps.MoveNext();
            while (more && !Done && _steps.Current is Wait.For { Other: null or { Done: true } });
        }
        catch (Exception e)
        {
            Log.Error(e, Owner.Object);
            more = false;
        }
        _running = false;

        if (Done) Dispose();
        else if (more) Queue(_steps.Current);
        else End(byItself: true);
    }

    internal void Stop()
    {
        if (Done) return;
        if (_running) Done = true;
        End(byItself: false);
    }

    private void Queue(Wait? wait)
    {
        _wait = wait;
        _since = Clock.Frame;
        if (wait is Wait.For { Other: { } other })
        {
            (other._waiters ??= []).Add(this);
            return;
        }
        _due = wait switch
        {
            Wait.Seconds s => Clock.Time + s.Length,
            Wait.RealSeconds s => Clock.RealTime + s.Length,
            _ => 0,
        };
        Routines.Queue(this, wait);
    }

    private void End(bool byItself)
    {
        Done = true;
        Owner.Forget(this);
        if (!_running) Dispose();
        foreach (Routine waiter in _waiters ?? [])
        {
            if (waiter.Done) continue;
            if (byItself) waiter.Advance();
            else waiter.Queue(null);
        }
    }

    private void Dispose()
    {
        try { _steps.Dispose(); }
        catch (Exception e) { Log.Error(e, Owner.Object); }
    }
}
