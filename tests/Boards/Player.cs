using Brix;
using Brix.Match3;
using Engine;
using MapDesign;
using Blackboard = Brix.Match3.Blackboard;
using BoardObject = Brix.Match3.Object;
using Tile = Brix.Match3.Tile;

namespace Boards;

/// <summary>
/// Plays a board without a screen: stands in for the game mode, the views and the player's finger.
/// The pump is stepped by hand, one board frame a frame.
/// </summary>
public sealed class Player : IDisposable
{
    private readonly SeededRandom finger, reserve;
    private readonly bool setOffBoosters;
    private bool swapping;

    /// <summary>
    /// Seeds the moves and the reserve of new tiles; the board's own chance is seeded by whoever starts it.
    /// </summary>
    public Player(DictionaryObject level, Tile[] dropTiles, int seed, bool setOffBoosters)
    {
        this.setOffBoosters = setOffBoosters;
        finger = new(seed);
        reserve = new(~seed);
        if (!BehaviourManager.Exists) new SceneObject("Pump").Add<BehaviourManager>();
        Blackboard.ShuffleFailedBooster = "";
        Blackboard.level = level;
        Board = Manager.Instance!.CreateField(level);
        Board.DropTile = () => dropTiles[reserve.Next(0, dropTiles.Length)];
        foreach (Tile booster in Blackboard.BoosterDictionary.Values)
        {
            booster.AppearFrame = 0;
            if (setOffBoosters) Field.BindObjectOnField(booster.Key, SetOff);
        }
        Blackboard.onCombine += Combine;
        Blackboard.onShuffle += ShowShuffle;
        foreach (int index in Board.CellIndexs)
        {
            Cell cell = Field.Cells[index]!;
            if (cell.TopObject is null && !cell.TryDrop()) cell.TryFeed();
        }
    }

    public Field Board { get; }

    /// <summary>Of 100 frames, in how many the player tries a move.</summary>
    public int Eagerness { get; set; } = 5;

    /// <summary>Of 100 moves, how many are looked for; the others go anywhere.</summary>
    public int Skill { get; init; }

    public int Moves { get; private set; }

    public void Dispose()
    {
        Blackboard.onCombine -= Combine;
        Blackboard.onShuffle -= ShowShuffle;
        if (setOffBoosters)
            foreach (Tile booster in Blackboard.BoosterDictionary.Values)
                Field.UnBindObjectOnField(booster.Key, SetOff);
        Board.Destroy();
    }

    /// <summary>One frame: the board's, then what the player does, then the late hooks.</summary>
    public void Frame()
    {
        BehaviourManager.AddEvent(BehaviourManager.Mode.Frame, Touch, once: true);
        SceneLoop.Current.Advance(Clock.DefaultStep);
    }

    private void Touch(float delta)
    {
        if (swapping || finger.Next(0, 100) >= Eagerness) return;
        Vector2Int a = new(finger.Next(0, Field.Width), finger.Next(0, Field.Height));
        Vector2Int b = a + ((Direction)finger.Next(0, 4)).ToVector2Int();
        if (finger.Next(0, 100) < Skill)
        {
            if (!FindMove(ref a, ref b)) return;
        }
        else if (finger.Next(0, 20) == 0)
        {
            Brix.Match3.Action.Method("DoublcClick", a);
            return;
        }
        swapping = true;
        Brix.Match3.Action.Method(
            "SwapBegin", new DictionaryObject { ["a"] = a, ["b"] = b, ["forceMove"] = false }, EndSwap);
    }

    /// <summary>The next move, from a cell on, that makes a match.</summary>
    private static bool FindMove(ref Vector2Int a, ref Vector2Int b)
    {
        int start = Extentions.ToFieldIndex(a), size = Field.Cells.Length;
        for (int i = 0; i < size; i++)
        {
            int index = (start + i) % size, color = Colors.Current[index];
            if (color == 0) continue;
            Vector2Int from = Extentions.ToTilePosition(index);
            for (Direction way = Direction.Left; way < Direction.Max; way++)
            {
                Vector2Int to = from + way.ToVector2Int();
                if (Colors.GetSafeColor(to) == 0 || !Colors.CheckMatch(color, to, way.To8Way())) continue;
                a = from;
                b = to;
                return true;
            }
        }
        return false;
    }

    private void EndSwap(object? result)
    {
        swapping = false;
        var swap = (Field.SwapResult)result!;
        if (swap.success) Moves++;
        if (swap.swapFrame > 0)
            Brix.Match3.Timer.Current!.Invoke(
                () => Brix.Match3.Action.Method("SwapEnd", swap.ToDictionary()), swap.swapFrame);
    }

    private static void SetOff(BoardObject booster) => Brix.Match3.Action.Method("Hammer", booster.TilePosition);

    private static void Combine()
    {
        BoardObject from = Blackboard.CombineFrom!;
        BoardObject to = Blackboard.CombineTo!;
        Blackboard.SpawnCombineBooster(from.TileKey + to.TileKey, to.TilePosition);
    }

    private static void ShowShuffle(Queue<(int From, int To)>? moves) =>
        BehaviourManager.AddEvent(BehaviourManager.Mode.EndOfFrame, _ => PlayTips.MakeTip(), once: true);
}
