using System.Globalization;

namespace Brix.Match3;

/// <summary>
/// Keeps every action of the board in play by the frame it ran in. With the same level, drops and seed, that is enough
/// to play the board again. A loaded recording drives the next board instead of the player.
/// </summary>
public static class Record
{
    /// <summary>What identifies a run.</summary>
    public readonly record struct Info(int level, int seed, int version, int hash)
    {
        public Info(DictionaryObject? data)
            : this(
                data?.Int("level") ?? 0, data?.Int("seed") ?? 0, data?.Int("version") ?? 0, data?.Int("hash") ?? 0)
        { }

        /// <summary>None for a board without a level number.</summary>
        public DictionaryObject? Dictionary =>
            level == 0 ? null : new() { ["level"] = level, ["seed"] = seed, ["version"] = version, ["hash"] = hash };
    }

    /// <summary>
    /// One action; <paramref name="breeding"/> when it was asked for by something that carries the spreading layer.
    /// </summary>
    public readonly record struct FrameAction(bool breeding, string method, object? data);

    private static Dictionary<int, Queue<FrameAction>> records = [], playActions = [];

    /// <summary>Recording has come to its end.</summary>
    public static event System.Action? onStop;

    public static Info Setting { get; private set; }

    /// <summary>A recording is loaded or runs.</summary>
    public static bool Play { get; private set; }

    public static bool IsRecord { get; private set; }
    public static bool IsPlayback => !IsRecord;

    /// <summary>The recording as data: lists of actions by frame number.</summary>
    public static DictionaryObject Records
    {
        get
        {
            var data = new DictionaryObject();
            foreach ((int frame, Queue<FrameAction> actions) in records)
                data[frame.ToString(CultureInfo.InvariantCulture)] = new ListObject(actions.Select(a =>
                    new DictionaryObject { ["breeding"] = a.breeding, ["method"] = a.method, ["data"] = a.data }));
            return data;
        }
    }

    /// <summary>Gives the board that is about to be built its clock, and begins to record it or to play it.</summary>
    public static void Start()
    {
        IsRecord = !Play;
        if (Play)
        {
            Timer.NewTimer(UpdateTimer);
            Field.onDestroy += EndPlay;
            FixedRandom.Seed(Setting.seed);
            return;
        }
        Timer.NewTimer();
        DictionaryObject? level = Blackboard.level;
        Setting = new(
            level?.Int("level") ?? 0, FixedRandom.seed, Manager.Instance?.version ?? 0, level?.Int("hash") ?? 0);
        records = [];
        Field.onDestroy += Stop;
    }

    public static void Stop()
    {
        if (!IsRecord) return;
        IsRecord = false;
        onStop?.Invoke();
    }

    public static void AddRecord(int frame, bool breeding, string method, object? data)
    {
        if (!IsRecord) return;
        if (!records.TryGetValue(frame, out Queue<FrameAction>? actions)) records[frame] = actions = new();
        actions.Enqueue(new(breeding, method, data));
    }

    /// <summary>Loads a recording for the next board.</summary>
    public static void Playback(Info levelInfo, DictionaryObject recording)
    {
        records = [];
        playActions = [];
        foreach ((string frame, object? actions) in recording)
            records[int.Parse(frame, CultureInfo.InvariantCulture)] =
                playActions[int.Parse(frame, CultureInfo.InvariantCulture)] =
                    new(((ListObject)actions!).OfType<DictionaryObject>()
                        .Select(a => new FrameAction(a.Bool("breeding"), a.String("method", ""), a["data"])));
        Setting = levelInfo;
        Play = true;
    }

    /// <summary>One step of a board that plays a recording.</summary>
    public static void UpdateTimer(float delta)
    {
        Timer clock = Timer.Current!;
        clock.onUpdateAction += PlayFrame;
        clock.Update();
    }

    /// <summary>Runs what was recorded for the frame. After the last one the board goes on alive.</summary>
    public static void PlayFrame(int frame)
    {
        if (playActions.Remove(frame, out Queue<FrameAction>? actions))
        {
            foreach (FrameAction action in actions)
            {
                Blackboard.breeding = action.breeding;
                Action.Actions[action.method](action.data);
                Blackboard.breeding = false;
            }
        }
        if (playActions.Count > 0) return;
        Play = false;
        Timer.Current!.ResetUpdateAction();
    }

    private static void EndPlay()
    {
        playActions = [];
        Play = false;
        Stop();
    }

    internal static void Reset()
    {
        records = [];
        playActions = [];
        onStop = null;
        Setting = default;
        Play = false;
        IsRecord = false;
    }
}
