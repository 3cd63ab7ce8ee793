using System.Numerics;
using Engine;

namespace Brix.Match3;

/// <summary>
/// Turns the pointer into board actions: a drag towards a neighbour swaps, a tap focuses a cell, a second tap
/// sets off what lies there.
/// </summary>
public sealed class Controller : Component, IPointerDown, IPointerUp
{
    [Flags]
    public enum Lock { None = 0, Drag = 1, DoubleTab = 2, ForceMove = 4 }

    /// <summary>Half a cell, squared.</summary>
    private const float ShortestDrag = .25f;

    private static readonly Vector2Int none = new(-1, -1);
    private static readonly Vector2 noPress = new(-1, -1);

    private readonly List<SceneObject> hits = [];
    private Vector2 down = noPress;
    private Vector2Int focus = none;
    private Camera? _camera;
    private Routine? drag;

    public static Controller? Instance { get; private set; }

    public static bool LockDrag { get => IsLocked(Lock.Drag); set => SetLock(Lock.Drag, value); }
    public static bool LockDoubleTab { get => IsLocked(Lock.DoubleTab); set => SetLock(Lock.DoubleTab, value); }

    /// <summary>The marker of the focused cell, or its template.</summary>
    public SceneObject? focusIcon { get; set; }

    public Lock _lock { get; set; }

    /// <summary>Its first frame is over. Disabled before that, it would never measure what the camera shows.</summary>
    public SceneEvent onStarted { get; } = new();
    public bool Started { get; private set; }

    /// <summary>A swap has been asked for; <see cref="onSwapBegin"/> follows in the next board frame.</summary>
    public SceneEvent onSwapQueued { get; } = new();
    public SceneEvent<Field.SwapResult> onSwapBegin { get; } = new();
    public SceneEvent onSwapEnd { get; } = new();
    public SceneEvent onDoubleTab { get; } = new();

    /// <summary>Swaps that the board has not judged yet.</summary>
    public int QueuedSwaps { get; private set; }

    /// <summary>The cell from which the last swap was dragged.</summary>
    public Vector2Int Dragged { get; private set; } = none;

    public Vector2Int Focus
    {
        get => focus;
        set
        {
            focus = value;
            focusIcon?.Active = value.X != -1;
        }
    }

    private bool MayAct => Enabled && Field.Exists && !Shuffle.Busy;

    private Vector2Int Pressed => new((int)down.X, (int)down.Y);

    public void OnPointerDown(PointerEvent pointer)
    {
        if (!Enabled || !Field.Exists) return;
        down = BoardCamera.ToBoard(pointer.Position);
        Stop(drag);
        drag = Run(Drag(pointer));
    }

    public void OnPointerUp(PointerEvent pointer)
    {
        // A flick may be over before a frame has seen it.
        if (drag is { Done: false }) TrySwap(pointer);
        Stop(drag);
        if (Pressed.X != -1 && !_lock.HasFlag(Lock.DoubleTab) && MayAct
            && BoardCamera.ToCell(pointer.Position) == Pressed)
            Tap(Pressed);
        down = noPress;
    }

    /// <summary>Whether something else of the interface lies over the board at the pointer.</summary>
    public bool CheckRaycast(PointerEvent pointer)
    {
        SceneObject? picture = BoardPicture.Instance?.Object;
        HitTest.All(pointer.Position, hits);
        return hits.Count >= 2 && hits[0] != Object && hits[0] != picture
            && (picture is null || hits.Contains(picture));
    }

    protected override void OnCreated()
    {
        Instance = this;
        _camera = BoardCamera.Main;
    }

    protected override void OnDestroyed()
    {
        if (Instance == this) Instance = null;
    }

    protected override void OnEnabled() => PlayTips.Enable = true;

    protected override void OnDisabled()
    {
        if (Field.Exists) PlayTips.Enable = false;
    }

    protected override void OnStarted()
    {
        if (focusIcon is { ScenePath: "" }) focusIcon = focusIcon.Clone(Hierarchy.Instance?.Object);
        Focus = none;
        if (_camera is not null)
        {
            Vector2 half = new(_camera.Size * _camera.Aspect, _camera.Size);
            ViewBlackboard.cameraCulling = new(Field.Center - half, half * 2);
        }
        PlayTips.MakeTip();
        Started = true;
        onStarted.Raise();
    }

    private IEnumerator<Wait?> Drag(PointerEvent pointer)
    {
        if (!Extentions.IsInField(Pressed) || _lock.HasFlag(Lock.Drag)) yield break;
        do yield return null;
        while (Input.Held && !TrySwap(pointer));
    }

    /// <summary>True when the drag is over, with or without a swap.</summary>
    private bool TrySwap(PointerEvent pointer)
    {
        if (CheckRaycast(pointer)) return false;
        Vector2Int begin = Pressed, way = BoardCamera.ToCell(pointer.Position) - begin;
        Vector2 drawn = BoardCamera.ToBoard(pointer.Position) - down;
        // Whoever begins near an edge soon crosses it: what is clearly the longer way is meant.
        if (MathF.Abs(drawn.X) > 2 * MathF.Abs(drawn.Y)) way = new(way.X, 0);
        else if (MathF.Abs(drawn.Y) > 2 * MathF.Abs(drawn.X)) way = new(0, way.Y);
        if (way == Vector2Int.Zero || drawn.LengthSquared() < ShortestDrag) return false;
        down = noPress;
        if (way.X != 0 && way.Y != 0 || !MayAct) return true;

        Vector2Int target = begin + new Vector2Int(Math.Sign(way.X), Math.Sign(way.Y));
        Dragged = begin;
        QueuedSwaps++;
        Action.Method("SwapBegin",
            new DictionaryObject { ["a"] = begin, ["b"] = target, ["forceMove"] = _lock.HasFlag(Lock.ForceMove) },
            OnSwap);
        onSwapQueued.Raise();
        return true;
    }

    private void OnSwap(object? result)
    {
        var swap = (Field.SwapResult)result!;
        QueuedSwaps--;
        onSwapBegin.Raise(swap);
        Focus = none;
        if (swap.swapFrame <= 0) onSwapEnd.Raise();
        else Timer.Current!.Invoke(
            () => Action.Method("SwapEnd", swap.ToDictionary(), _ => onSwapEnd.Raise()), swap.swapFrame);
    }

    private void Tap(Vector2Int cell)
    {
        if (cell == focus) Action.Method("DoublcClick", cell, OnDoubleTab);
        else if (Field.GetSafeCell(cell) is not null)
        {
            Focus = cell;
            focusIcon?.Transform.LocalPosition = new(Extentions.ToFieldVector(cell), 0);
        }
    }

    private void OnDoubleTab(object? success)
    {
        if (success is not true) return;
        Focus = none;
        onDoubleTab.Raise();
    }

    private static bool IsLocked(Lock bit) => Instance?._lock.HasFlag(bit) == true;

    private static void SetLock(Lock bit, bool on) =>
        Instance?._lock = on ? Instance._lock | bit : Instance._lock & ~bit;
}
