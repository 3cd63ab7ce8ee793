using System.Numerics;
using Brix;
using Brix.Match3;
using BoardObject = Brix.Match3.Object;

namespace Game.Tests.Match3;

/// <summary>Counts for itself what happens on the board, and holds every report to the rules against it.</summary>
internal sealed class BoardAudit : IDisposable
{
    private const string Moves = "이동횟수";

    private readonly string[] keys = Table.List("TileKeys", true).ConvertArray<string>();
    private readonly HashSet<int> onBoard = [];
    private readonly Dictionary<string, long> owed = [];

    // How many tiles, with those that aren't reported yet, have had their part of a reward.
    private readonly Dictionary<string, long> shared = [];
    private int unsentSwaps;

    public BoardAudit()
    {
        foreach (string key in keys) Field.BindObjectOnField(key, OnEntered);
        BoardObject.onObjectRelease += OnReleased;
        Blackboard.onSwap += _ =>
            OnSwap(free: Blackboard.SwapB is null && Blackboard.SwapTo.Y < Blackboard.SwapA!.TilePosition.Y);
        Blackboard.onCombine += () =>
        {
            Pairs++;
            OnSwap(free: false);
        };
        Blackboard.onReset += OnReset;
        ApiGateway.Instance!.onResult.Add(OnResult);
    }

    public List<string> Faults { get; } = [];

    /// <summary>How often each rule has run.</summary>
    public Dictionary<string, int> Calls { get; } = [];
    public int Swaps { get; private set; }
    public int Pairs { get; private set; }
    public long Gone { get; private set; }

    private static DictionaryObject Table => Data.Root.Dictionary("Match3", true);
    private static DictionaryObject User => Data.Root.Dictionary("User", true);

    /// <summary>The tile number in each cell.</summary>
    public static int[] Shown() =>
        Array.ConvertAll(Field.Cells, cell => Table.List("TileKeys", true).IndexOf(cell!.TopObject?.TileKey));

    public void Expect(bool holds, string fault)
    {
        if (!holds) Faults.Add($"swap {Swaps}: {fault}");
    }

    /// <summary>
    /// All is sent, and nothing is out of its pool but a pivot and a tile view for each object, in its place.
    /// </summary>
    public void CheckRest()
    {
        CheckSaved();
        Expect(unsentSwaps == 0 && shared.Count == 0, "The board rests with moves or gems that it hasn't reported.");
        string[] views =
        [
            .. MapDesign.Objects.Live.Select(view => view.Object.Name).Where(name => !name.StartsWith("Hint")),
        ];
        Expect(views.Length == 2 * Field.Instance!.Objects.Count,
            "Views are out at rest: " + string.Join(' ', views.Distinct()));
        bool hints = views.Length < MapDesign.Objects.Live.Count;
        foreach (BoardObject obj in Field.Instance.Objects)
        {
            TileObject view = PivotObject.ViewOf(obj)!;
            Expect(
                Vector3.Distance(view.Transform.Position, (Vector3)obj.FieldPosition) < .001f,
                $"{obj} is seen elsewhere.");
            Expect(view.shareSprite == obj.Tile.Picture && (view.Show || hints), $"{obj} is not seen.");
        }
    }

    public void Dispose()
    {
        foreach (string key in keys) Field.UnBindObjectOnField(key, OnEntered);
    }

    private void OnEntered(BoardObject obj) => onBoard.Add(obj.InstanceID);

    private void OnReleased(BoardObject obj)
    {
        if (!onBoard.Remove(obj.InstanceID) || !Field.Exists) return;
        Gone++;
        Owe(obj.TileKey);
    }

    /// <param name="free">Straight down into an empty cell, which the rules take for a fall.</param>
    private void OnSwap(bool free)
    {
        Swaps++;
        if (free) return;
        unsentSwaps++;
        Owe(Moves);
    }

    private void OnReset(string?[] tiles)
    {
        for (int i = 0; i < tiles.Length; i++)
            if (tiles[i] is not null) onBoard.Remove(Field.Cells[i]!.TopObject!.InstanceID);
    }

    private void Owe(string key)
    {
        if (Table.Dictionary("보상", true).List(key, false) is not [string good, var amount]) return;
        int place = Array.IndexOf(keys, key);
        long whole = INumerics.ToLong(amount, 0), parts = Table.Long("나눔");
        long before = shared.TryGetValue(key, out long counted)
            ? counted
            : User.Dictionary("매치3", true).List("나눈보상", false)?.Long(place < 0 ? keys.Length : place, 0) ?? 0;
        shared[key] = before + 1;
        long part = whole * (before + 1) / parts - whole * before / parts;
        if (part > 0) owed[good] = owed.GetValueOrDefault(good) + part;
    }

    private void OnResult(MethodResult result)
    {
        Calls[result.method] = Calls.GetValueOrDefault(result.method) + 1;
        if (result.method == "Match3Action") CheckReport(result.Origin.Dictionary("User", true));
        if (result.method is not ("Match3Action" or "Match3Start")) return;
        owed.Clear();
        shared.Clear();
        unsentSwaps = 0;
    }

    private void CheckReport(DictionaryObject before)
    {
        CheckSaved();
        long left = BoardPlay.Owned(Moves), charged = before.Dictionary("매치3", true).Long(Moves, left) - left;
        Expect(charged == unsentSwaps, $"{charged} moves were charged for {unsentSwaps} swaps.");
        foreach (string good in owed.Keys.Union(before.Keys.Where(key => key != "매치3")))
        {
            long now = INumerics.ToLong(User[good], 0);
            long paid = before.ContainsKey(good) ? now - INumerics.ToLong(before[good], 0) : 0;
            Expect(paid == owed.GetValueOrDefault(good),
                $"{paid} {good} were paid, {owed.GetValueOrDefault(good)} were owed.");
        }
    }

    private void CheckSaved()
    {
        ListObject saved = User.Dictionary("매치3", true).List("Field", true);
        Expect(saved.Select(tile => INumerics.ToInt(tile, -1)).SequenceEqual(Shown()),
            "The saved board is not the one shown.");
    }
}
