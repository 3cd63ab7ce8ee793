namespace Brix.Match3;

/// <summary>
/// The sweep of a colour bomb: picks all cells of one colour, one after the other and in any order, holds what lies
/// there and in the end destroys it at once; in a combination it turns it into the other booster first.
/// </summary>
public partial class ProjectileRainbow : Projectile
{
    /// <summary>A picked cell: its top object is locked and its first coloured one held still.</summary>
    private readonly record struct Target(Cell Cell, Object Top, int TopID, Object? Colored, int ColoredID);

    // The colours of all live sweeps.
    private static readonly List<int> SelectColors = new(Blackboard.BaseColorCount);

    // Made out of as many tiles as there are entries, by the cell's index.
    protected readonly Tile?[] transmutes = new Tile?[32];

    private readonly Queue<int> cellIndexs = [];
    private readonly Stack<Target> targets = [];
    private Object? fired;
    private int firedID, startFrame, intervalFrame, endFrame, fieldSpeed, interval, lastWalkFrame;
    private bool walking;

    /// <summary>The start delay is over.</summary>
    public event System.Action? onStart;

    /// <summary>A cell has been picked.</summary>
    public event Action<int>? onProjectile;

    /// <summary>The boosters that the sweep has made, before they go off.</summary>
    public event Action<Queue<Object>>? onTransmuteObjects;

    /// <summary>Everything picked has been dealt with.</summary>
    public event System.Action? onEnd;

    /// <summary>1 to 6; 0 until the sweep has chosen.</summary>
    public int selectColor { get; private set; }

    public override void Initialize(DictionaryObject data, InitFlag flag)
    {
        Engine.Log.Info($"Project Initialized {Json.Serialize(data)}");
        base.Initialize(data, flag);
        fired = Blackboard.Previous;
        firedID = Blackboard.Previous?.InstanceID ?? -1;
        startFrame = data.Int("startFrame");
        endFrame = data.Int("endFrame");
        intervalFrame = data.Int("intervalFrame");
        fieldSpeed = data.Int("fieldSpeed");
        selectColor = data.Int("selectColor");
        List<int> open = [.. Field.Instance!.CellIndexs];
        while (open.Count > 0) cellIndexs.Enqueue(FixedRandom.TakePrivate(open));
        ReadTransmutes(ReadTile(data.String("transmute", "")));
        UpdateAction = WaitBlock;
    }

    /// <summary>Line boosters lie one way or the other.</summary>
    private void ReadTransmutes(Tile? tile)
    {
        Colors.Match[] lines = [Colors.Match._1x4, Colors.Match._4x1];
        Tile[] drills = [.. lines.Select(Blackboard.BoosterDictionary.GetValueOrDefault).OfType<Tile>()];
        bool drill = tile is not null && drills.Contains(tile);
        for (int i = 0; i < transmutes.Length; i++)
            transmutes[i] = drill ? drills[FixedRandom.Private(0, drills.Length)] : tile;
    }

    /// <summary>For a view that has bound itself to the sweep.</summary>
    public override void Fire() => UpdateAction = WaitBlock;

    /// <summary>Calls back when the start delay is over, at once when it is.</summary>
    public void BindStartAction(System.Action onStart, bool bind)
    {
        if (!bind) this.onStart -= onStart;
        else if (startFrame <= 0) onStart();
        else this.onStart += onStart;
    }

    protected override void OnRelease()
    {
        SelectColors.Remove(selectColor);
        // A bomb whose removal is left to others has been waiting for this.
        if (Field.Instance is not null && fired?.Lives(firedID) == true) fired.Release();
        onStart = null;
        onEnd = null;
        onProjectile = null;
        onTransmuteObjects = null;
        fired = null;
        walking = false;
        lastWalkFrame = 0;
        cellIndexs.Clear();
        targets.Clear();
    }

    /// <summary>Waits for the start delay and then until nothing falls.</summary>
    private void WaitBlock()
    {
        if (--startFrame == 0) onStart?.Invoke();
        if (startFrame > 0 || Object.FallingObject > 0) return;
        if (selectColor == 0) selectColor = ChooseColor();
        if (!SelectColors.Contains(selectColor)) SelectColors.Add(selectColor);
        UpdateAction = SpawnProjectile;
    }

    /// <summary>The colour with the most cells that no other sweep has taken.</summary>
    private static int ChooseColor()
    {
        Span<int> counts = stackalloc int[Blackboard.BaseColorCount + 1];
        foreach (int color in Colors.Current)
            if (color <= Blackboard.BaseColorCount) counts[color]++;
        int best = 0;
        for (int color = 1; color < counts.Length; color++)
            if (!SelectColors.Contains(color) && (best == 0 || counts[color] > counts[best])) best = color;
        return Math.Max(best, 1);
    }

    /// <summary>Whether a cell can be picked: then it is returned.</summary>
    public virtual Cell? Select(int fieldIndex) =>
        Colors.Current[fieldIndex] == selectColor && Field.Cells[fieldIndex] is { } cell
            && cell.ActiveFSM.CheckTransition(Fsm.State.Destroy) ? cell : null;

    private void SpawnProjectile()
    {
        while (cellIndexs.TryDequeue(out int index))
        {
            if (Select(index) is not { TopObject: { } top } cell) continue;
            onProjectile?.Invoke(index);
            Object? colored = cell.Find(static obj => obj.TileColor > 0);
            colored?.Fsm.Transition(Fsm.State.Swap);
            top.Fsm.lockState = true;
            targets.Push(new(cell, top, top.InstanceID, colored, colored?.InstanceID ?? -1));
            interval = intervalFrame;
            if (interval > 0) UpdateAction = Interval;
            return;
        }
        if (!walking)
        {
            walking = true;
            lastWalkFrame = LastWalk();
        }
        if (--lastWalkFrame <= 0) End();
    }

    /// <summary>How much longer than a pick the last bolt takes.</summary>
    private int LastWalk() =>
        targets.TryPeek(out Target last) && last.Cell.TopObject is { } top
            ? (fieldSpeed == 0 ? 0 : (top.FieldPosition - position).Magnitude / fieldSpeed) - intervalFrame
            : 0;

    private void Interval()
    {
        if (--interval <= 0) UpdateAction = SpawnProjectile;
    }

    private void Finish()
    {
        if (--endFrame <= 0) Release();
    }
}
