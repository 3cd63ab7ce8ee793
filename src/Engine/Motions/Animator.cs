namespace Engine;

public enum ParameterKind { Float, Int, Bool, Trigger }

/// <summary>
/// A value that rules of an animator look at.
/// Bools and triggers are 0 or 1; a trigger falls back when a rule has used it.
/// </summary>
public sealed class AnimatorParameter(string name, ParameterKind kind)
{
    public string Name => name;
    public ParameterKind Kind => kind;
    public float Value { get; set; }
}

/// <summary>One way from a motion to another.</summary>
/// <param name="From">None: from every other motion.</param>
/// <param name="Parameter">None: at the motion's end.</param>
/// <param name="Holds">What the parameter must fulfil; none: it is not 0.</param>
public sealed record AnimatorRule(string? From, string To, string? Parameter = null, Predicate<float>? Holds = null);

/// <summary>
/// Chooses the motion of its object's <see cref="MotionPlayer"/> by parameters that code sets and
/// rules that look at them.
/// </summary>
public sealed class Animator : Component
{
    private string? current, performed;

    public List<AnimatorParameter> Parameters { get; } = [];
    public List<AnimatorRule> Rules { get; } = [];

    /// <summary>Holds the motions. Its default one is the first.</summary>
    public MotionPlayer Player => field ??= Object.Get<MotionPlayer>() ?? Object.Add<MotionPlayer>();

    public float Speed { get => Player.Speed; set => Player.Speed = value; }

    /// <summary>How far the chosen motion is.</summary>
    public MotionState? State => (performed ?? current ?? Player.Default) is { } name ? Player.Get(name) : null;

    // PERF: a loop, since rules ask in every frame and a closure would be allocated.
    public AnimatorParameter Parameter(string name)
    {
        foreach (AnimatorParameter parameter in Parameters)
            if (parameter.Name == name) return parameter;
        throw new ArgumentException(
            $"{this} has no parameter \"{name}\", only: {string.Join(", ", Parameters.Select(p => p.Name))}.",
            nameof(name));
    }

    public void Set(string name, float value) => Parameter(name).Value = value;
    public void Set(string name, bool value) => Parameter(name).Value = value ? 1 : 0;
    public void Trigger(string name) => Parameter(name).Value = 1;

    /// <summary>Shows one motion from its beginning in place of the chosen one, until <see cref="Resume"/>.</summary>
    public void Perform(string motion)
    {
        performed = motion;
        Player.Play(motion).Time = 0;
    }

    /// <summary>Goes back to the chosen motion.</summary>
    public void Resume()
    {
        if (performed == null) return;
        performed = null;
        if (State is { } state && Player.EnabledInHierarchy) Player.Play(state.Name);
    }

    /// <summary>Begins anew, with all parameters at 0 and the default motion.</summary>
    public void Rewind()
    {
        foreach (AnimatorParameter parameter in Parameters) parameter.Value = 0;
        current = performed = null;
        if (Player.Default is { } first) Player.Play(first).Time = 0;
    }

    protected override void OnFrame(float delta)
    {
        if (performed != null || State is not { } state) return;
        foreach (AnimatorRule rule in Rules)
        {
            if (!Applies(rule, state)) continue;
            if (rule.Parameter is { } name && Parameter(name) is { Kind: ParameterKind.Trigger } trigger)
                trigger.Value = 0;
            Player.Play(current = rule.To).Time = 0;
            return;
        }
    }

    private bool Applies(AnimatorRule rule, MotionState state)
    {
        if (rule.From != null && rule.From != state.Name) return false;
        if (rule.Parameter == null) return !state.Playing;
        AnimatorParameter parameter = Parameter(rule.Parameter);
        // What stays true must not start its own motion again and again.
        if (rule.From == null && rule.To == state.Name && parameter.Kind != ParameterKind.Trigger) return false;
        return rule.Holds?.Invoke(parameter.Value) ?? parameter.Value != 0;
    }
}
