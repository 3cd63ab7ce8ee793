using System.Globalization;
using Brix.Q5;
using Brix.Server;
using Engine;

namespace Brix;

/// <summary>
/// The running field's clock and display: it keeps the field time, counts the time limit down, and tells the interface
/// what the field is called and how far it has come. After the time-out it is switched off, until the next field.
/// </summary>
public sealed partial class StagePlay : Component
{
    private int max, maxStep, pause, lastField;
    private long last;
    private float time;
    private Flags flags;

    [Flags]
    public enum Flags
    {
        Started = 1,
        /// <summary>The bar shows the time that is left instead of the waves.</summary>
        Timer = 2,
        GameSpeed = 4,
    }

    public static StagePlay? Instance { get; private set; }

    public static bool Breakthrough { get => Options.돌파; set => Options.돌파 = value; }
    public static bool QuestThrough { get => Options.퀘스트돌파; set => Options.퀘스트돌파 = value; }
    public static bool DungeonThrough { get => Options.던전돌파; set => Options.던전돌파 = value; }

    /// <summary>The player has a scroll left for the quest just played.</summary>
    public static bool CheckQuestContinue => Field.QuestChapter >= 0 && CanPayAgain;

    public Progress? fieldProgress { get; set; }

    public SceneEvent onOpenMap { get; } = new();
    public SceneEvent<string> onTimer { get; } = new();
    public SceneEvent onTimeout { get; } = new();
    public SceneEvent<string> onFieldInfo { get; } = new();
    public SceneEvent<string> onFieldProgress { get; } = new();
    public SceneEvent<string> onTitle { get; } = new();
    public SceneEvent onEndTitle { get; } = new();
    public SceneEvent<bool> onGameSpeed { get; } = new();

    /// <summary>Whether the field is a stage behind the furthest.</summary>
    public SceneEvent<bool> onPrevStage { get; } = new();

    /// <summary>Whole seconds.</summary>
    public long FieldTime { get => (long)time; set => time = value; }

    /// <summary>Counts: the time stands until every pause has been taken back.</summary>
    public bool Pause { get => pause > 0; set => pause = value ? pause + 1 : Math.Max(0, pause - 1); }

    public bool GameSpeed
    {
        get => flags.HasFlag(Flags.GameSpeed);
        set
        {
            if (value == GameSpeed) return;
            flags ^= Flags.GameSpeed;
            onGameSpeed.Raise(value);
        }
    }

    /// <summary>The player owns one more of what the current field's chapter costs.</summary>
    internal static bool CanPayAgain => BlackboardNet.GetGoodsCount(
        Player.User, Stages.Chapter(Field.FieldMap, BlackboardNet.ChapterIndex(Field.id)).String("비용", "")!) > 0;

    private static Field Field => Field.Instance!;
    internal bool TimeIsUp => max >= 1 && FieldTime >= max;

    private bool IsTimer => flags.HasFlag(Flags.Timer);

    /// <summary>Takes up the current field now, whether the last one ran out of time or not.</summary>
    public void Restart()
    {
        if (Enabled || !flags.HasFlag(Flags.Started)) Initialize();
        Enabled = true;
    }

    public void Initialize()
    {
        time = 0;
        max = Field.BattleField.Int("시간");
        flags = Field.Settings.Bool("디펜스") || Field.Settings.Bool("타이머") ? flags | Flags.Timer : flags & ~Flags.Timer;
        maxStep = IsTimer ? Math.Max(0, max) : Field.Waves.Count;
        last = max;
        onTimer.Raise(max >= 1 ? max.ToString(CultureInfo.InvariantCulture) : "∞");
        if (IsTimer) onFieldProgress.Raise("");
        OnFieldInfo(Field.id);
        onPrevStage.Raise(Field is { FieldMap: BlackboardNet.Map.Stage, IsFirstClear: false, IsEndField: false });
        fieldProgress?.Initialize();
        ProgressUpdate(0);
    }

    public void ClearPause() => pause = 0;

    public void ProgressUpdate(long step)
    {
        step = Math.Clamp(step, 0, maxStep);
        float share = maxStep > 0 ? (float)step / maxStep : 0;
        if (!IsTimer) onFieldProgress.Raise($"({step}/{maxStep})");
        fieldProgress?.Value = IsTimer ? 1 - share : share;
    }

    public void BattleUpdate() => ProgressUpdate(IsTimer ? FieldTime : Player.BattleIndex);

    public void BattleComplete()
    {
        if (!IsTimer) ProgressUpdate(maxStep);
    }

    public void OnFieldInfo(int id)
    {
        onFieldInfo.Raise(FieldInfo(id));
        lastField = id;
    }

    public void UpdateFieldInfo(string id)
    {
        OnFieldInfo(BlackboardNet.HexToID(id, 0));
        onFieldProgress.Raise("");
    }

    public void OnChangeLanaguage() => OnFieldInfo(lastField);

    /// <summary>
    /// Announces the furthest stage, and no other field. Whoever shows the title calls <see cref="OnEndTitle"/>.
    /// </summary>
    public bool ShowTitle()
    {
        if (Field.FieldMap != BlackboardNet.Map.Stage || Field.FieldID != Stages.Open) return false;
        int chapter = BlackboardNet.ChapterIndex(Field.id);
        string name = Stages.Chapter(BlackboardNet.Map.Stage, chapter).String("이름", "")!;
        onTitle.Raise(Caption("스테이지_시작", chapter + 1, BlackboardNet.FieldIndex(Field.id) + 1, name));
        return true;
    }

    public void OnEndTitle() => onEndTitle.Raise();

    /// <summary>Other fields are entered from a stage only.</summary>
    public void OnOpenMap()
    {
        if (Field.FieldMap == BlackboardNet.Map.Stage) onOpenMap.Raise();
        else RefuseMap();
    }

    public void SendGameSpeed()
    {
        Log.Info($"마스크:{Player.User.Dictionary("기록").Value("마스크", null)}");
        ApiGateway.Instance!.SendObject("SetGamePlaySpeed");
    }

    internal static void RefuseMap() => Toast.Refuse(Data.String("String/설명/진행중_맵_오픈불가", ""));

    internal static void Reset() => Instance = null;

    protected override void OnCreated()
    {
        Instance = this;
        Setup.Instance?.onChangeLanaguage += OnChangeLanaguage;
    }

    protected override void OnStarted()
    {
        Initialize();
        flags |= Flags.Started;
    }

    protected override void OnEnabled()
    {
        if (flags.HasFlag(Flags.Started)) Initialize();
    }

    protected override void OnFrame(float delta)
    {
        if (Pause) return;
        time += delta;
        long remaining = Math.Max(0, max - FieldTime);
        if (max < 1 || remaining == last) return;
        last = remaining;
        if (IsTimer) ProgressUpdate(FieldTime);
        onTimer.Raise(remaining.ToString(CultureInfo.InvariantCulture));
        if (remaining > 0) return;
        Enabled = false;
        onTimeout.Raise();
    }

    protected override void OnDestroyed()
    {
        Setup.Instance?.onChangeLanaguage -= OnChangeLanaguage;
        if (Instance == this) Instance = null;
    }
}
