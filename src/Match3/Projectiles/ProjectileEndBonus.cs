namespace Brix.Match3;

/// <summary>
/// The reward for moves left at the end of a level: waits until the board is at peace, sweeps as many cells as there
/// are moves and turns them into boosters; then every booster on the board goes off.
/// </summary>
public sealed class ProjectileEndBonus : ProjectileRainbow
{
    // By instance id, since objects are used again.
    private static readonly HashSet<int> transmuteObjects = [];

    private int moveCount;

    /// <summary>Whether the last bonus has made the booster.</summary>
    public static bool IsEndBonusTransmute(Object obj) => transmuteObjects.Contains(obj.InstanceID);

    public override void Initialize(DictionaryObject data, InitFlag flag)
    {
        Field.onDestroy += transmuteObjects.Clear;
        UpdateAction = WaitRest;

        // Not counted as a projectile yet, or it would wait for itself.
        void WaitRest()
        {
            if (Blackboard.IsAllStayTiles && Count == 0) Begin(data, flag);
        }
    }

    private void Begin(DictionaryObject data, InitFlag flag)
    {
        base.Initialize(data, flag);
        moveCount = data.Int("moveCount");
        position = Position.Center(data.ConvertValue("position", Vector2Int.Zero));
        Tile[] boosters =
            [.. (data.List("boosters", false) ?? []).ConvertArray<string>().Select(ReadTile).OfType<Tile>()];
        for (int i = 0; i < transmutes.Length; i++)
            transmutes[i] = boosters.Length == 0 ? null : boosters[FixedRandom.Private(0, boosters.Length)];
        Record.Stop();
    }

    public override Cell? Select(int fieldIndex)
    {
        if (moveCount == 0 || Colors.Current[fieldIndex] == 0) return null;
        if (base.Select(fieldIndex) is not { TopObject.Tile.IsBaseColor: true } cell) return null;
        moveCount--;
        return cell;
    }

    protected override void OnTransmute(Queue<Object> objects)
    {
        transmuteObjects.Clear();
        foreach (Object booster in objects) transmuteObjects.Add(booster.InstanceID);
    }

    protected override void OnEnd()
    {
        Blackboard.breeding = breeding;
        Field board = Field.Instance!;
        board.TransitionAll(board.CellIndexs.Select(index => Field.Cells[index]!.TopObject).OfType<Object>()
            .Where(top => top.Tile.IsFlag(Tile.Flag.부스터)
                && top.Fsm.CheckTransition(Fsm.State.Destroy)), Fsm.State.Destroy);
        Blackboard.breeding = false;
    }
}
