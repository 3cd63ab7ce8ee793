namespace Brix;

/// <summary>Where a tween stands between its start (0) and its end (1), and what happens beyond them.</summary>
public struct TweenFactor
{
    public float position;
    public bool forward = true;

    /// <summary>The tween has come to a final end and must stop.</summary>
    public bool finish;

    /// <summary>The end that the last step passed, <see cref="ITween.When.FirstLastPosition"/> for none.</summary>
    public ITween.When end;

    public TweenFactor() { }

    public void SetPosition(float p, ITween.Flag flags)
    {
        position = p;
        if (p is >= 0 and <= 1) return;
        // PERF: HasFlag boxes until the code is optimised, and a looping tween would make garbage at every turn.
        bool loop = (flags & ITween.Flag.Loop) != 0, turns = (flags & ITween.Flag.PingPong) != 0, last = p > 1;
        (position, forward, finish) = (last, loop, turns) switch
        {
            (true, _, true) => (1 - (p - MathF.Floor(p)), false, finish),
            (true, true, false) => (p - MathF.Floor(p), forward, finish),
            (true, _, _) => (1, forward, true),
            (false, true, true) => (MathF.Ceiling(p) - p, true, finish),
            (false, true, false) => (MathF.Ceiling(-p) + p, forward, finish),
            _ => (0, forward, true),
        };
        end = last ? ITween.When.LastPosition : ITween.When.FirstPosition;
    }
}
