namespace Brix.Match3;

// Finding a place for a move, and mixing the colours of a board.
public static partial class Colors
{
    /// <summary>Whose colour a cell shows during a shuffle: in the end the object of that cell moves here.</summary>
    public readonly record struct Record(int origin, int color);

    /// <summary>
    /// Three movable cells that one swap turns into a line, if they had one colour; none when there are no such cells.
    /// </summary>
    public static int[]? Match3Space(int[] indexs, bool[] moveableField)
    {
        int w = Field.Width;
        List<int> pool = [.. indexs];
        while (pool.Count > 0)
        {
            int c = FixedRandom.TakePrivate(pool);
            if (!moveableField[c]) continue;
            int x = c % w, y = c / w;
            int right = Run(c, 1, w - 1 - x);
            if (right == 3) return [c, c + 1, c + 3];
            int up = Run(c, w, Field.Height - 1 - y);
            if (up == 3) return [c, c + w, c + 3 * w];
            int left = Run(c, -1, x);
            if (left == 3) return [c, c - 1, c - 3];
            int down = Run(c, -w, y);
            if (down == 3) return [c, c - w, c - 3 * w];
            if (InRun(c, 1, left, right, up > 0 ? c + w : down > 0 ? c - w : -1) is { } level) return level;
            if (InRun(c, w, down, up, right > 0 ? c + 1 : left > 0 ? c - 1 : -1) is { } upright) return upright;
        }
        return null;

        int Run(int from, int step, int room)
        {
            int n = 0;
            while (n < Math.Min(room, 3) && moveableField[from + (n + 1) * step]) n++;
            return n;
        }
    }

    /// <summary>
    /// The pattern in a run that goes so far before and after the cell; one of three needs a cell at its side.
    /// </summary>
    private static int[]? InRun(int c, int step, int before, int after, int side)
    {
        int start = c - before * step;
        if (before + after >= 3) return [start, start + step, start + 3 * step];
        if (before + after < 2 || side < 0) return null;
        int[] others = before switch
        {
            0 => [c + step, c + 2 * step],
            1 => [c - step, c + step],
            _ => [start, start + step],
        };
        return [side, .. others];
    }

    /// <summary>
    /// The first colour that can be painted on the cells without making a match; 0 when there is none.
    /// </summary>
    public static int EnableColors(int[]? space, int[] colors)
    {
        if (space is null) return 0;
        int[] saved = Array.ConvertAll(space, index => current[index]);
        int chosen = Array.Find(colors, color =>
        {
            if (color is < 1 or > Blackboard.BaseColorCount) return false;
            foreach (int index in space) current[index] = color;
            return !Array.Exists(space, index => CheckMatch(color, Extentions.ToTilePosition(index)));
        });
        for (int i = 0; i < space.Length; i++) current[space[i]] = saved[i];
        return chosen;
    }

    public static Record[] RecordField(bool[] moveableField)
    {
        var records = new Record[moveableField.Length];
        for (int i = 0; i < records.Length; i++)
            if (moveableField[i]) records[i] = new(i, current[i]);
        return records;
    }

    /// <summary>
    /// Mixes the movable cells, then trades away the matches this made, and lists where each object goes, unmoved ones
    /// too. False when a match could not be traded away.
    /// </summary>
    public static bool Shuffle(bool[] moveableField, Record[] records, Queue<(int From, int To)> swapIndexs)
    {
        List<int> pool = [.. Enumerable.Range(0, moveableField.Length).Where(i => moveableField[i])];
        // the move that was just made possible
        bool[] installed = Array.ConvertAll(moveableField, moveable => !moveable);
        while (pool.Count > 1) Swap(records, FixedRandom.TakePrivate(pool), FixedRandom.TakePrivate(pool));

        bool clean = true;
        for (int i = 0; i < records.Length; i++)
        {
            if (!moveableField[i] || !Matches(i)) continue;
            if (TradeAway(moveableField, records, i, installed) || TradeAway(moveableField, records, i, null)) continue;
            Engine.Log.Error("셔플도중 문제가 발생하였습니다.");
            clean = false;
        }
        for (int i = 0; i < records.Length; i++)
            if (records[i].color > 0) swapIndexs.Enqueue((records[i].origin, i));
        return clean;
    }

    private static bool TradeAway(bool[] moveableField, Record[] records, int i, bool[]? spared)
    {
        int color = current[i];
        for (int j = 0; j < records.Length; j++)
        {
            if (records[j].color == 0 || records[j].color == color || spared?[j] == true) continue;
            Swap(records, i, j);
            if (!Matches(i) && !Matches(j))
            {
                moveableField[i] = moveableField[j] = false;
                return true;
            }
            Swap(records, i, j);
        }
        return false;
    }

    private static bool Matches(int index) => CheckMatch(current[index], Extentions.ToTilePosition(index));

    internal static void Swap(Record[] records, int a, int b)
    {
        (records[a], records[b]) = (records[b], records[a]);
        (current[a], current[b]) = (current[b], current[a]);
    }
}
