using Engine;

namespace Brix;

/// <summary>Shows one clip at a time on an animator, over whatever that would choose by itself.</summary>
public class PlayPlayableGraph : Component
{
    private Animator? animator;
    private string? lastPlayClip;
    private Animator? graph;

    /// <summary>Played at the start.</summary>
    public string? clip { get; set; }
    public string[] animations { get; set; } = [];

    /// <summary>A new one takes over the clip.</summary>
    public Animator? Animator
    {
        get => animator;
        set
        {
            animator = value;
            if (EnabledInHierarchy && value is not null && (lastPlayClip ?? clip) is { } shown) Play(shown);
        }
    }

    public void Play(int index) => Play(animations[index]);

    public void Play(string played)
    {
        End();
        lastPlayClip = played;
        graph = animator
            ?? throw new InvalidOperationException(
                $"{this} has no animator to show \"{played}\" on. Set Animator first.");
        graph.Perform(played);
    }

    /// <summary>Goes over to the animator of an object, if it has one.</summary>
    public void SetTarget(SceneObject go)
    {
        if (go.Get<Animator>() is { } found) Animator = found;
    }

    protected override void OnStarted()
    {
        if (animator is not null && clip is not null) Play(clip);
    }

    protected override void OnDisabled()
    {
        lastPlayClip = null;
        End();
    }

    private void End()
    {
        if (graph.Alive()) graph.Resume();
        graph = null;
    }
}
