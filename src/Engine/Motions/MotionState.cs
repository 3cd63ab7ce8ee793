namespace Engine;

/// <summary>How far a player is in one of its motions, and how it plays it.</summary>
public sealed class MotionState
{
    // The time up to which moments have been raised; below any moment's time until the motion is shown.
    private float _seen = -1;

    internal MotionState(Motion motion) => Motion = motion;

    public Motion Motion { get; }
    public string Name => Motion.Name;
    public float Length => Motion.Length;
    public bool Playing { get; internal set; }

    /// <summary>Seconds into the motion. A later time may be set: the moments passed over are raised. An earlier one starts afresh from there.</summary>
    public float Time { get; set; }
    public float NormalizedTime
    {
        get => Length > 0 ? Time / Length : 0;
        set => Time = value * Length;
    }

    /// <summary>1 is the motion's own speed; 0 leaves it to others to move the time.</summary>
    public float Speed
    {
        get;
        set => field = value >= 0 ? value
            : throw new ArgumentOutOfRangeException(nameof(value), value, $"Motion \"{Name}\" cannot run backwards. Set its time instead.");
    } = 1;

    /// <summary>The speed as parts of the whole length a second.</summary>
    public float NormalizedSpeed
    {
        get => Length > 0 ? Speed / Length : 0;
        set => Speed = value * Length;
    }

    /// <summary>Higher layers are shown over lower ones; a motion that starts ends only those of its own layer.</summary>
    public int Layer { get; set; }
    public float Weight { get; set; } = 1;

    /// <summary>Which start of its player's this one was; later ones are shown over earlier ones of their layer.</summary>
    internal int Start { get; private set; }

    /// <summary>How far it has taken over from the motion before; it hides that one at 1.</summary>
    internal float Covering { get; private set; } = 1;
    private float _coverSpeed;

    internal void Begin(int start, float fadeSeconds)
    {
        if (!Playing || Time >= Length) Time = 0;
        (Playing, Start) = (true, start);
        (Covering, _coverSpeed) = fadeSeconds > 0 ? (0, 1 / fadeSeconds) : (1, 0);
    }

    internal void Stop() => (Playing, Time, _seen) = (false, 0, -1);

    /// <summary>Goes on by some seconds and shows the pose. A motion that does not repeat ends in its last pose.</summary>
    internal void Advance(float seconds, Action<string> raise)
    {
        if (Time < _seen) _seen = MathF.BitDecrement(Time);
        float to = Time + seconds * Speed;
        Covering = MathF.Min(Covering + _coverSpeed * seconds, 1);

        while (Motion.Loop && Length > 0 && to >= Length)
        {
            if (!Pass(Length, raise)) return;
            (to, _seen) = (to - Length, -1);
        }
        bool ends = !Motion.Loop && to >= Length;
        if (!Pass(ends ? Length : to, raise)) return;
        if (ends) Playing = false;
    }

    /// <summary>Raises the moments up to a time. False if a listener stopped the motion or moved its time.</summary>
    private bool Pass(float to, Action<string> raise)
    {
        float from = _seen;
        (Time, _seen) = (to, to);
        Motion.Show(Time, Weight * Covering);
        foreach (ClipEvent moment in Motion.Moments)
        {
            if (moment.Time <= from || moment.Time > to) continue;
            raise(moment.Name);
            if (!Playing || Time != to) return false;
        }
        return true;
    }
}
