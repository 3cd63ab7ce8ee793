namespace Engine;

/// <summary>
/// Plays named motions in layers.
/// The scene loop moves it on after routines, or in fixed steps, and it raises their moments.
/// </summary>
public sealed class MotionPlayer : Component
{
    private static readonly List<MotionPlayer> All = [], Moving = [];
    private readonly List<MotionState> states = [], shown = [];
    private Action<string>? raise;
    private bool fresh = true;     // nothing shown yet that could be blended with

    public IReadOnlyList<MotionState> States => states;

    /// <summary>Whether the default motion starts when the player is enabled.</summary>
    public bool PlayAutomatically { get; set; } = true;
    public string? Default { get; set; }

    /// <summary>Moves on in fixed steps rather than once a frame.</summary>
    public bool InSteps { get; set; }

    /// <summary>Seconds within which a played motion takes over from the pose of the moment.</summary>
    public float Blend { get; set; }

    /// <summary>Multiplies the speed of all motions.</summary>
    public float Speed { get; set; } = 1;

    public bool IsPlaying => states.Exists(s => s.Playing);

    /// <summary>Raised with the name of every moment that is passed.</summary>
    public SceneEvent<string> Moment { get; } = new();

    /// <summary>Takes in a motion. The first one is the default unless another is named.</summary>
    public MotionState Include(Motion motion)
    {
        if (states.Exists(s => s.Name == motion.Name))
            throw new ArgumentException(
                $"{this} has a motion \"{motion.Name}\" already. Give this one another name.", nameof(motion));
        MotionState state = new(motion);
        states.Add(state);
        Default ??= motion.Name;
        return state;
    }

    // PERF: a loop, since animators ask in every frame and a closure would be allocated.
    public MotionState Get(string name)
    {
        foreach (MotionState state in states)
            if (state.Name == name) return state;
        throw new ArgumentException(
            $"{this} has no motion \"{name}\", only: {string.Join(", ", states.Select(s => s.Name))}.", nameof(name));
    }

    /// <summary>
    /// Plays a motion and ends the others of its layer. One that is playing goes on; set its time to start it again.
    /// </summary>
    public MotionState Play(string name) => CrossFade(name, Blend);

    /// <summary>
    /// Like <see cref="Play"/>, but the motion takes over from the pose of the moment within some seconds.
    /// </summary>
    public MotionState CrossFade(string name, float seconds = .3f)
    {
        MotionState state = Get(name);
        foreach (MotionState other in states)
            if (other != state && other.Layer == state.Layer) other.Stop();
        if (!state.Playing) state.Begin(fresh ? 0 : seconds);
        return state;
    }

    public void Stop()
    {
        foreach (MotionState state in states) state.Stop();
    }

    internal static void AdvanceAll(float seconds, bool inSteps)
    {
        // A moment may bring in and take away players.
        Moving.AddRange(All);
        foreach (MotionPlayer player in Moving)
            if (player.InSteps == inSteps && player.EnabledInHierarchy) player.Advance(seconds);
        Moving.Clear();
    }

    protected override void OnEnabled()
    {
        All.Add(this);
        if (PlayAutomatically && Default is not null) Play(Default);
    }

    protected override void OnDisabled() => All.Remove(this);

    private void Advance(float seconds)
    {
        raise ??= Raise;
        foreach (MotionState state in states)
            if (state.Playing) shown.Add(state);
        shown.Sort(static (a, b) => a.Layer.CompareTo(b.Layer));
        bool over = false;
        seconds *= Speed;
        foreach (MotionState state in shown)
        {
            if (!state.Playing) continue;
            try
            {
                state.Advance(seconds, over, raise);
            }
            catch (Exception e)
            {
                // What cannot be shown would fail again in every frame.
                Log.Error(e, Object);
                state.Stop();
            }
            over = true;
        }
        fresh &= !over;
        shown.Clear();
    }

    // A failing listener must not hold up the motion, nor the other players.
    private void Raise(string moment)
    {
        try { Moment.Raise(moment); }
        catch (Exception e) { Log.Error(e, Object); }
    }
}
