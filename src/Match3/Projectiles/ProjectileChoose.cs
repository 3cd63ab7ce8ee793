namespace Brix.Match3;

/// <summary>A shot at a given cell. Whoever asked for it fires it.</summary>
public sealed class ProjectileChoose : Projectile
{
    private Tile? spawnTile;

    /// <summary>Which of its paths the view should take.</summary>
    public int pathIndex { get; private set; }

    public int targetIndex { get; private set; } = -1;

    public override void Initialize(DictionaryObject data, InitFlag flag)
    {
        pathIndex = FixedRandom.Private(0, Math.Max(data.Int("pathCount"), 0));
        targetIndex = data.Int("targetIndex");
        spawnTile = ReadTile(data.String("spawnTile", ""));
        base.Initialize(data, flag);
    }

    public override void Fire()
    {
        if (Field.GetSafeCell(Extentions.ToTilePosition(targetIndex)) is { } cell)
        {
            if (breeding) Breeding.TryBreed(targetIndex);
            // The shot and the booster it brings are one blow to a group.
            Blackboard.LastProject = this;
            cell.ActiveFSM.Transition(Fsm.State.Destroy);
            if (spawnTile is not null) SetOff(spawnTile, cell);
            Blackboard.LastProject = null;
        }
        Release();
    }

    protected override void OnRelease()
    {
        targetIndex = -1;
        spawnTile = null;
    }
}
