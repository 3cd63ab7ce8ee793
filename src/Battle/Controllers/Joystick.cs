using System.Numerics;
using Engine;

namespace Brix.IdleGame;

/// <summary>
/// The stick with which the player steers the hero. It appears where its surface is pressed, and stands in for the
/// hero's brain in all his states and skills.
/// </summary>
public sealed partial class Joystick : Component, IPointerDown, IPointerUp, IDrag
{
    [Flags]
    public enum Flag
    {
        /// <summary>The hero goes for his targets by himself while the stick is let go.</summary>
        AutoMove = 1,
        PointerDown = 0x10000,
        Moving = 0x20000,
        Disable = 0x40000,
    }

    private readonly List<IControllerOwner> controllers = new(5);
    private Flag flag = Flag.AutoMove;
    private CreatureController? target;
    private Canvas? canvas;
    private Vector2 anchoredPosition, forward, canvasScale = Vector2.One;
    private bool created;

    public static Joystick? Instance { get => field.OrNull(); private set; }

    /// <summary>The whole stick. It is anchored to the lower left corner of the window.</summary>
    public required RectTransform joytick { get; init; }

    /// <summary>Points up at rest.</summary>
    public required RectTransform arraw { get; init; }

    public required RectTransform handle { get; init; }

    /// <summary>How far the knob travels, and from where on the hero walks; in units of the canvas.</summary>
    public float handleRange { get; set; } = 50;

    public bool AutoMove
    {
        get => Has(Flag.AutoMove);
        set => SetFlag(Flag.AutoMove, value);
    }

    /// <summary>The direction on the ground in which it is held; zero while it doesn't steer.</summary>
    public Vector3 Forward => Has(Flag.Moving) ? forward.GetXYZ(0) : Vector3.Zero;

    /// <summary>The brain that waits to be taken over when the stick is next switched on.</summary>
    public CreatureController? LastTarget
    {
        get;
        set
        {
            field?.Creature.onRelease.Remove(OnReleaseTarget);
            field = value;
            value?.Creature.onRelease.Add(OnReleaseTarget);
        }
    }

    /// <summary>The own brain of the creature that is steered.</summary>
    public CreatureController? Target
    {
        get => target;
        set
        {
            if (target == value) return;
            if (created && !Has(Flag.Disable))
            {
                TakeOver(value);
                return;
            }
            LastTarget = value;
            if (created) Object.Active = true;
        }
    }

    public void SetFlag(Flag flag, bool on) => this.flag = on ? this.flag | flag : this.flag & ~flag;

    public void OnPointerDown(PointerEvent pointer)
    {
        if (controllers.Count == 0 || target!.Creature.State == BlackboardQ5.State.홀드) return;
        SetFlag(Flag.PointerDown, true);
        canvasScale = new(1 / (canvas?.Scale ?? 1));
        joytick.AnchoredPosition = anchoredPosition = pointer.Position * canvasScale;
        joytick.Object.Active = true;
        arraw.Object.Active = false;
    }

    public void OnPointerUp(PointerEvent pointer) => LetGo();

    public void OnDrag(PointerEvent pointer)
    {
        if (!pointer.Dragging || !Has(Flag.PointerDown)) return;
        float length = (pointer.Position * canvasScale - anchoredPosition).ToMagnitude(out forward);
        arraw.Object.Active = length >= handleRange;
        if (length >= handleRange)
        {
            arraw.LocalEulerAngles = new(0, 0, float.RadiansToDegrees(MathF.Atan2(-forward.X, forward.Y)));
            SetFlag(Flag.Moving, true);
            target!.Transition(BlackboardQ5.Event.이동);
        }
        else
        {
            StopSteering();
        }
        handle.AnchoredPosition = forward * MathF.Min(length, handleRange);
    }

    bool IDrag.OnDragBegin(PointerEvent pointer) => Has(Flag.PointerDown);

    void IDrag.OnDragEnd(PointerEvent pointer) => LetGo();

    internal static void Reset() => Instance = null;

    protected override void OnCreated()
    {
        Instance = this;
        canvas = Object.GetUp<Canvas>(inactive: true);
        created = true;
        joytick.Object.Active = false;
    }

    protected override void OnEnabled()
    {
        SetFlag(Flag.Disable, false);
        if (LastTarget?.Creature is not { } creature) return;
        if (creature.CheckFlag(CreatureBehaviour.CreatureFlag.InitializedData)) TakeLastTarget(creature);
        else creature.AddEvent(CreatureTrigger.InitializedData, TakeLastTarget, once: true);
    }

    // A skill or a field that ends leaves the hero standing, however the stick is held.
    protected override void OnFrame(float delta)
    {
        if (Has(Flag.Moving) && target!.Creature.State == BlackboardQ5.State.정지)
            target.Transition(BlackboardQ5.Event.이동);
    }

    protected override void OnDisabled()
    {
        LetGo();
        CreatureController? steered = target ?? LastTarget;
        TakeOver(null);
        LastTarget = steered;
        SetFlag(Flag.Disable, true);
    }

    protected override void OnDestroyed()
    {
        LastTarget = null;
        if (Instance == this) Instance = null;
    }

    private bool Has(Flag wanted) => (flag & wanted) != 0;

    private void TakeLastTarget(CreatureBehaviour _)
    {
        if (Has(Flag.Disable) || LastTarget is not { } waiting) return;
        LastTarget = null;
        Target = waiting;
    }

    private void TakeOver(CreatureController? brain)
    {
        if (target is not null)
        {
            LetGo();
            // A scripted walk may have put in a brain of its own meanwhile.
            foreach (IControllerOwner owner in controllers)
                if (owner.Controller == this) owner.Controller = target;
            controllers.Clear();
            target.Creature.onRelease.Remove(OnReleaseTarget);
        }
        target = brain;
        if (brain?.Creature is not { } creature) return;

        controllers.AddRange(creature.FSM?.States.OfType<IControllerOwner>() ?? []);
        controllers.AddRange(creature.Skills.Select(skill => skill.behaviour).OfType<IControllerOwner>());
        foreach (IControllerOwner owner in controllers) owner.Controller = this;
        creature.onRelease.Add(OnReleaseTarget);
    }

    private void OnReleaseTarget()
    {
        TakeOver(null);
        LastTarget = null;
    }

    private void LetGo()
    {
        if (!Has(Flag.PointerDown)) return;
        SetFlag(Flag.PointerDown, false);
        handle.AnchoredPosition = Vector2.Zero;
        if (joytick.Object.Alive) joytick.Object.Active = false;
        StopSteering();
    }

    private void StopSteering()
    {
        SetFlag(Flag.Moving, false);
        if (!AutoMove) target!.Transition(BlackboardQ5.Event.정지);
    }
}
