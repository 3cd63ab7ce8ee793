namespace Brix.Server;

/// <summary>
/// The saved cells of the resource board: tile numbers by row from the bottom, −1 for an empty cell. The device sends
/// what changed on its board, and the same changes are made and paid here.
/// </summary>
internal sealed class SavedBoard(ISocket socket)
{
    private const long Empty = -1;

    private readonly DictionaryTracer match = socket.User.Dictionary("매치3", true);
    private readonly ListTracer cells = socket.User.Dictionary("매치3", true).List("Field", true);
    private readonly DictionaryReader table = socket.Table("Match3");
    private readonly ListReader tileKeys = socket.Table("Match3").List("TileKeys");
    private readonly int width = socket.Table("Match3").List("Size").Int(0, 0);

    /// <summary>Sets up the start board, or brings a saved one to the table's size and tiles.</summary>
    public void Prepare()
    {
        ListReader size = socket.Table("Match3").List("Size"), start = socket.Table("Match3").List("Field");
        bool isNew = cells.Count == 0;
        int count = size.Int(0, 0) * size.Int(1, 0);
        while (cells.Count > count) cells.RemoveAt(cells.Count - 1);
        for (int i = 0; i < count; i++)
        {
            if (isNew) cells.Set(i, start.Long(i, Empty));
            else if (i >= cells.Count || !IsTile(cells.Long(i, tileKeys.Count))) cells.Set(i, Empty);
        }
    }

    public void Apply(long action, object? data, DropReserve reserve)
    {
        switch ((MatchAction)action)
        {
            case MatchAction.Move:
                Move(Cell(data, 0), Cell(data, 1));
                break;
            case MatchAction.Destroy:
                Destroy(Cell(data is long cell ? cell : Empty));
                break;
            case MatchAction.Drop:
                Place(data);
                Hack.Check(((ListObject)data!).Long(1, Empty) == reserve.Next(), "드랍타일 에러!!");
                break;
            case MatchAction.Booster:
                Place(data);
                break;
            default:
                Hack.Check(false, $"매치3 액션 에러!! {BlackboardNet.Decimal(action)}");
                break;
        }
    }

    /// <summary>Moves tiles by pairs of cells, all at once.</summary>
    public void Shuffle(ListObject pairs)
    {
        object?[] before = cells.ToArray();
        for (int i = 0; i < pairs.Count; i += 2) cells.Set(Cell(pairs, i + 1), before[Cell(pairs, i)]);
    }

    /// <summary>Refills the cells for which the device drew a new tile; the others kept theirs.</summary>
    public void Reset(ListObject keys, DropReserve reserve)
    {
        for (int i = 0; i < keys.Count; i++)
        {
            if (keys[i] is not null) cells.Set(Cell(i), reserve.Next());
        }
    }

    /// <summary>A tile falls into the empty cell below it for free; anything else costs a move.</summary>
    private void Move(int from, int to)
    {
        long moved = cells.Long(from, 0), other = cells.Long(to, 0);
        cells.Set(from, other);
        cells.Set(to, moved);
        if (other == Empty ? from - to == width : moved == Empty && to - from == width) return;

        long left = match.Long("이동횟수", 0);
        Hack.Check(left > 0,
            "이동횟수가 부족합니다!!! "
            + $"{PosString(from)}:{BlackboardNet.Decimal(moved)}->{PosString(to)}:{BlackboardNet.Decimal(other)}");
        match.Set("이동횟수", left - 1);
        match.Set("옮긴횟수", match.Long("옮긴횟수", 0) + 1);
        Pay("이동횟수", tileKeys.Count);
    }

    private void Destroy(int cell)
    {
        int tile = cells.Int(cell, 0);
        cells.Set(cell, Empty);
        if (tile != Empty) Pay(tileKeys.String(tile, "")!, tile);
    }

    /// <param name="place">Where the player's record says how many tiles have had their part of this reward.</param>
    private void Pay(string key, int place)
    {
        if (!table.Dictionary("보상").ContainsKey(key)) return;
        ListTracer shares = match.List("나눈보상", true);
        long paid = shares.Long(place, 0), parts = BlackboardNet.BoardParts(table);
        socket.User.AddGoods((ListReader)BlackboardNet.BoardReward(table, key, paid));
        if (parts == 1) return;
        while (shares.Count < place) shares.Set(shares.Count, 0L);
        shares.Set(place, (paid + 1) % parts);
    }

    private void Place(object? data)
    {
        int cell = Cell(data, 0);
        long tile = ((ListObject)data!).Long(1, Empty);
        Hack.Check(tile != Empty && IsTile(tile), $"매치3 타일 에러!! {BlackboardNet.Decimal(tile)}");
        cells.Set(cell, tile);
    }

    private bool IsTile(long tile) => tile >= Empty && tile < tileKeys.Count;

    private int Cell(object? data, int place) => Cell(data is ListObject list ? list.Long(place, Empty) : Empty);

    private int Cell(long cell)
    {
        Hack.Check(cell >= 0 && cell < cells.Count, $"매치3 위치 에러!! {BlackboardNet.Decimal(cell)}");
        return (int)cell;
    }

    private string PosString(int cell) =>
        $"X{BlackboardNet.Decimal(cell % width)},Y{BlackboardNet.Decimal(cell / width)}";
}
