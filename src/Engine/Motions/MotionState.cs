namespace Engine;

/// <summary>How far a player is in one of its motions, and how it plays it.</summary>
public sealed class MotionState
{
    // The time up to which moments have been raised; below any moment's time until the motion is shown.
    private float seen = -1;
    private float covering = 1, coverSpeed;

    internal MotionState(Motion motion) => Motion = motion;

    public Motion Motion { get; }
    public string Name => Motion.Name;
    public float Length => Motion.Length;
    public bool Playing { get; internal set; }

    /// <summary>
    /// Seconds into the motion. A later time may be set: the moments passed over are raised.
    /// An earlier one starts afresh from there.
    /// </summary>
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
            : throw new ArgumentOutOfRangeException(nameof(value), value,
                $"Motion \"{Name}\" cannot run backwards. Set its time instead.");
    } = 1;

    /// <summary>The speed as parts of the whole length a second.</summary>
    public float NormalizedSpeed
    {
        get => Length > 0 ? Speed / Length : 0;
        set => Speed = value * Length;
    }

    /// <summary>
    /// Higher layers are shown over lower ones; a motion that starts ends only those of its own layer.
    /// </summary>
    public int Layer { get; set; }
    public float Weight { get; set; } = 1;

    internal void Begin(float fadeSeconds)
    {
        if (!Playing || Time >= Length) Time = 0;
        Playing = true;
        (covering, coverSpeed) = fadeSeconds > 0 ? (0, 1 / fadeSeconds) : (1, 0);
    }

    internal void Stop()
    {
        Playing = false;
        Time = 0;
        seen = -1;
    }

    /// <summary>
    /// Goes on by some seconds and shows the pose. A motion that does not repeat ends in its last pose.
    /// </summary>
    /// <param name="overOthers">
    /// Whether a lower layer has just been shown; otherwise the last pose still stands.
    /// </param>
    internal void Advance(float seconds, bool overOthers, Action<string> raise)
    {
        if (Time < seen) seen = MathF.BitDecrement(Time);
        float to = Time + seconds * Speed, weight = Weight * Cover(seconds, overOthers);

        while (Motion.Loop && Length > 0 && to >= Length)
        {
            if (!Pass(Length, weight, raise)) return;
            to -= Length;
            seen = -1;
        }
        bool ends = !Motion.Loop && to >= Length;
        if (!Pass(ends ? Length : to, weight, raise)) return;
        if (ends) Playing = false;
    }

    /// <summary>
    /// The share of the new pose while it takes over.
    /// Over a standing pose only what is new counts, as that pose holds the rest already.
    /// </summary>
    private float Cover(float seconds, bool overOthers)
    {
        float before = covering;
        covering = MathF.Min(before + coverSpeed * seconds, 1);
        return overOthers || covering == 1 ? covering : (covering - before) / (1 - before);
    }

    /// <summary>Raises the moments up to a time. False if a listener stopped the motion or moved its time.</summary>
    private bool Pass(float to, float weight, Action<string> raise)
    {
        float from = seen;
        Time = to;
        seen = to;
        Motion.Show(Time, weight);
        // PERF: by index, for an enumerator of the read-only list would be allocated.
        for (int i = 0; i < Motion.Moments.Count; i++)
        {
            ClipEvent moment = Motion.Moments[i];
            if (moment.Time <= from || moment.Time > to) continue;
            raise(moment.Name);
            if (!Playing || Time != to) return false;
        }
        return true;
    }
}
