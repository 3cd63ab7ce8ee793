using System.Numerics;
using Brix.IdleGame;
using Engine;

namespace Brix;

/// <summary>
/// A speech bubble: one line over a creature, at a point of the world or where it stands, until its time is over.
/// Whoever composes it releases it at the end of <see cref="onClose"/>.
/// </summary>
public sealed class Talkbox : BrixObject
{
    private const int MadeAhead = 2;

    private static readonly List<Talkbox> list = new(3);
    private static SceneObjectPool? talkboxs;

    private readonly CreatureReference target = new(deadTrigger: false);
    private Vector3 offset;
    private bool following, isWanted;
    private float remaining;
    private Routine? alram;
    private Status status;

    [Flags]
    public enum Flags { InactiveOnAwake = 1, FadeOnShow = 2 }

    [Flags]
    public enum Status { Show = 1, Fading = 2, Closing = 4 }

    /// <summary>Raised whenever the text of any bubble is set.</summary>
    public static event Action<Talkbox>? onUpdateTalkbox;

    /// <summary>The bubbles in use, the oldest first.</summary>
    public static IReadOnlyList<Talkbox> List => list;

    /// <summary>In seconds; an infinite one never closes by itself.</summary>
    public float lifeTime { get; set; } = 3;
    public required TextMargins text { get; init; }
    public Flags flags { get; set; } = Flags.InactiveOnAwake | Flags.FadeOnShow;

    public SceneEvent onShow { get; } = new();
    public SceneEvent onNormal { get; } = new();
    public SceneEvent onWhisper { get; } = new();
    public SceneEvent onClose { get; } = new();

    public CreatureBehaviour? Target => target.Creature;

    public string Text
    {
        get => text.Text;
        set
        {
            text.Text = value;
            onUpdateTalkbox?.Invoke(this);
        }
    }

    /// <summary>A fading bubble can't be skipped.</summary>
    public bool Fade
    {
        get => Has(Status.Fading);
        set => status = value ? status | Status.Fading : status & ~Status.Fading;
    }

    public static Talkbox? Pop() =>
        (talkboxs
            ?? throw new InvalidOperationException("No bubbles yet. Call InitializePool on one first.")).New()
                as Talkbox;

    /// <summary>Lets a creature say a line in a bubble of the pool. None for an empty line.</summary>
    public static Talkbox? Say(CreatureBehaviour creature, string line, Action? onFinish = null, float lifeTime = 0)
    {
        Talkbox? bubble = line.Length > 0 ? Pop() : null;
        bubble?.Show(creature, line, onFinish, lifeTime);
        return bubble;
    }

    public static bool Talking(string name) => list.Exists(bubble => bubble.Object.Name == name);

    /// <summary>Takes a creature's lines away with it.</summary>
    public static void Hush(CreatureBehaviour creature) => ForAll(bubble =>
    {
        if (bubble.Target == creature) bubble.Release();
    });

    /// <summary>The newest first.</summary>
    public static void ReleaseAll() => ForAll(bubble => bubble.Release());

    public static void SkipAll() => ForAll(bubble => bubble.Skip());

    /// <summary>Makes this bubble the template of all that are popped.</summary>
    public void InitializePool() => talkboxs = new(this, MadeAhead);

    public override void Initialize()
    {
        if (!list.Contains(this)) list.Add(this);
        base.Initialize();
    }

    public override void Release()
    {
        status = 0;
        BehaviourManager.StopAlarm(alram);
        StopFollowing();
        target.Creature = null;
        list.Remove(this);
        base.Release();
    }

    public void Show(string line)
    {
        if (line.Length == 0 || Has(Status.Show)) return;
        Activate();
        Text = line;
        status = Status.Show;
        Fade = flags.HasFlag(Flags.FadeOnShow);
        onShow.Raise();
        BehaviourManager.StopAlarm(alram);
        alram = float.IsInfinity(lifeTime) ? null : BehaviourManager.Alarm(lifeTime, Close);
    }

    public void Show(Vector3 position, string line, string modelName)
    {
        if (line.Length == 0 || Has(Status.Show)) return;
        if (modelName.Length > 0) Object.Name = modelName;
        // A bubble of the pool stays in use; any other begins a new life.
        Object.Active = false;
        Activate();
        UpdatePosition(position);
        Show(line);
    }

    /// <param name="onFinish">Called when the bubble is released.</param>
    /// <param name="lifeTime">0 is the bubble's own.</param>
    public void Show(CreatureBehaviour creature, string line, Action? onFinish = null, float lifeTime = 0)
    {
        if (line.Length == 0) return;
        if (onFinish is not null) onRelease.Add(onFinish);
        target.Creature = creature;
        offset = new(0, creature.Data.height, 0);
        Object.Name = creature.Object.Name;
        Text = line;
        Fade = flags.HasFlag(Flags.FadeOnShow);
        Object.ToFront();
        UpdatePosition(creature.Position + offset);

        remaining = (lifeTime == 0 ? this.lifeTime : lifeTime) + Clock.Delta;
        if (!following) CameraEvent.AddEvent(Follow);
        following = true;
    }

    public void UpdatePosition(Vector3 position)
    {
        if (Cache.MainCamera is { } camera) Transform.Position = camera.WorldToScreen(position) with { Z = 0 };
    }

    public void Close()
    {
        if (!Alive || !EnabledInHierarchy || Has(Status.Closing)) return;
        BehaviourManager.StopAlarm(alram);
        status = Status.Closing | (flags.HasFlag(Flags.FadeOnShow) ? Status.Fading : 0);
        onClose.Raise();
    }

    /// <summary>Closes a bubble over a creature before its time.</summary>
    public void Skip()
    {
        if (!following || Fade) return;
        StopFollowing();
        onClose.Raise();
    }

    protected override void OnCreated()
    {
        if (flags.HasFlag(Flags.InactiveOnAwake) && !isWanted) Object.Active = false;
    }

    // Counted by frames and not by pictures: a sleeping game draws none, and a script may be waiting for this bubble.
    protected override void OnLateFrame(float delta)
    {
        if (!following || remaining <= 0) return;
        remaining -= delta;
        if (remaining <= 0) Close();
    }

    protected override void OnDestroyed()
    {
        StopFollowing();
        list.Remove(this);
        if (!BehaviourManager.ApplicationQuit) target.Creature = null;
    }

    internal static void Reset()
    {
        list.Clear();
        talkboxs = null;
        onUpdateTalkbox = null;
    }

    private static void ForAll(Action<Talkbox> act)
    {
        for (int i = list.Count - 1; i >= 0; i--)
            if (i < list.Count) act(list[i]);
    }

    private bool Has(Status any) => (status & any) != 0;

    private void Activate()
    {
        isWanted = true;
        Object.Active = true;
        if (!Initialized) Initialize();
    }

    private void Follow(Camera _)
    {
        if (Target is { } creature) UpdatePosition(creature.Position + offset);
    }

    private void StopFollowing()
    {
        if (following) CameraEvent.RemoveEvent(Follow);
        following = false;
    }
}
