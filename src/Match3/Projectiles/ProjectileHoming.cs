namespace Brix.Match3;

/// <summary>
/// A shot that finds its target by itself. All that fly at one time share one shuffled list of cells, so that no two
/// take the same; the next wave shuffles anew.
/// </summary>
public abstract class ProjectileHoming : Projectile
{
    private static readonly List<int> cellIndexs = [];
    private static int activeCount;

    private Tile? spawnTile;

    /// <summary>The cell it flies to; -1 for none.</summary>
    public int target { get; private set; } = -1;

    /// <summary>Frames from the start to the hit.</summary>
    public int frame { get; private set; }

    public override void Initialize(DictionaryObject data, InitFlag flag)
    {
        base.Initialize(data, flag);
        spawnTile = ReadTile(data.String("spawnTile", ""));
        Blackboard.ChooseFlag choose = ActiveCount();
        if (breeding) choose |= Blackboard.ChooseFlag.Breeding;
        target = TileChoose(choose);
        if (target == -1)
        {
            Timer.Current!.Invoke(Release, 1);
            return;
        }
        frame = Aim(data);
        Timer.Current!.Invoke(Arrive, frame);
    }

    /// <summary>Sets the course to <see cref="target"/>; the frames it takes.</summary>
    protected abstract int Aim(DictionaryObject data);

    protected override void OnRelease() => activeCount--;

    private void Arrive()
    {
        if (Field.GetSafeCell(Extentions.ToTilePosition(target)) is { } cell)
        {
            if (cell.TopObject is { } top)
            {
                if (breeding) top.Breeding = true;
                top.Fsm.Transition(Fsm.State.Destroy);
            }
            else if (breeding) Breeding.TryBreed(target);
            if (spawnTile is not null) SetOff(spawnTile, cell);
        }
        Release();
    }

    /// <summary>
    /// Counts one more shot. The first of a wave draws the order of the targets, from a stream of its own.
    /// </summary>
    private static Blackboard.ChooseFlag ActiveCount()
    {
        if (activeCount++ > 0) return Blackboard.ChooseFlag.None;
        cellIndexs.Clear();
        List<int> open = [.. Field.Instance!.CellIndexs];
        while (open.Count > 0) cellIndexs.Add(FixedRandom.TakePublic(open));
        return Blackboard.ChooseFlag.First;
    }

    internal static void ForgetTargets() => cellIndexs.Clear();

    private static int TileChoose(Blackboard.ChooseFlag flag)
    {
        if (cellIndexs.Count == 0) return -1;
        if (Blackboard.tileDestroyChoose is { } choose) return choose(flag, cellIndexs);
        int first = cellIndexs[0];
        cellIndexs.RemoveAt(0);
        return first;
    }
}
