using System.Numerics;
using Engine;

namespace Brix.Match3;

/// <summary>
/// Shows a shuffle: the tiles gather in the middle of the picture and spread to their new cells. Tells when that, or a
/// reset, begins and ends.
/// </summary>
public sealed class Shuffle : Component
{
    /// <param name="id">The instance id of the pivot's object, which a match may take on the way.</param>
    public readonly record struct Move(PivotObject pivotObject, int id, Vector3 start, Vector3 end)
    {
        public Transform tm => pivotObject.Transform;

        internal bool Holds => pivotObject.fieldObject?.Lives(id) == true;
    }

    private bool shuffle;
    private Routine? packing;

    public static Shuffle? Instance { get; private set; }

    /// <summary>A shuffle is being shown, or will begin with the next board frame: no move may come between.</summary>
    public static bool Busy => Instance is { shuffle: true } || PlayTips.ShuffleAsked;

    /// <summary>Easing and seconds of each half of the flight.</summary>
    public Curve animationCurve { get; set; } = Curve.Line;
    public float time { get; set; } = 1;

    public SceneEvent onShuffleStart { get; } = new();
    public SceneEvent onShuffleFinish { get; } = new();
    public SceneEvent<string?[]> onReset { get; } = new();

    public bool _Shuffle
    {
        get => shuffle;
        set
        {
            if (shuffle == value) return;
            shuffle = value;
            (value ? onShuffleStart : onShuffleFinish).Raise();
        }
    }

    /// <summary>Comes before the engine moves the objects.</summary>
    public void OnShuffle(Queue<(int From, int To)>? swapTiles)
    {
        if (swapTiles is null)
        {
            // The engine has given up after its resets, and no flight will end what they began.
            if (packing is null or { Done: true }) _Shuffle = false;
            return;
        }

        List<Move> moves = new(swapTiles.Count);
        foreach ((int from, int to) in swapTiles)
        {
            if (Field.Cells[from]?.TopObject is not { } top
                || !PivotObject.ObjectPivots.TryGetValue(top, out PivotObject? pivot)) continue;
            pivot.BindObjectUpdate(false);
            moves.Add(new(pivot, top.InstanceID, pivot.Transform.Position, new(Extentions.ToFieldVector(to), 0)));
        }
        _Shuffle = true;
        Stop(packing);
        packing = Run(Packing(moves));
    }

    public void OnReset(string?[] tiles)
    {
        _Shuffle = true;
        onReset.Raise(tiles);
    }

    public IEnumerator<Wait?> Packing(List<Move> moves)
    {
        Vector3 middle = (BoardCamera.Main?.Transform.Position ?? ViewBlackboard.FieldCenter) with { Z = 0 };
        foreach (bool gather in (bool[])[true, false])
        {
            for (float elapsed = 0; elapsed <= time;)
            {
                yield return null;
                elapsed += Clock.Delta;
                float share = animationCurve.At(Math.Clamp(elapsed / time, 0, 1));
                foreach (Move move in moves)
                    if (move.Holds)
                        move.tm.Position =
                            Vector3.Lerp(gather ? move.start : middle, gather ? middle : move.end, share);
            }
        }

        foreach (Move move in moves)
        {
            if (!move.Holds) continue;
            move.pivotObject.BindObjectUpdate(true);
            move.pivotObject.OnObjectUpdate(move.pivotObject.fieldObject!.FieldPosition);
        }
        _Shuffle = false;
        PlayTips.MakeTip();
    }

    protected override void OnEnabled()
    {
        Instance = this;
        Blackboard.onShuffle += OnShuffle;
        Blackboard.onReset += OnReset;
    }

    protected override void OnDisabled()
    {
        if (Instance == this) Instance = null;
        shuffle = false;
        Blackboard.onShuffle -= OnShuffle;
        Blackboard.onReset -= OnReset;
    }
}
