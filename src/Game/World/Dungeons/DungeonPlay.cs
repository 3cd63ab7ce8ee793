using System.Globalization;
using Brix.Q5;
using Brix.Server;
using Engine;
using Kind = Brix.Server.BlackboardNet.Dungeon;

namespace Brix;

/// <summary>
/// The panel over a dungeon, and that dungeon's rules: while it is enabled it counts what the kind of dungeon counts,
/// and at the end it judges the run. It goes back to its pool with the field.
/// </summary>
public sealed partial class DungeonPlay : Component
{
    private const string Current = "현재", Increase = "증가", Earned = "레벨업";

    /// <summary>The reward table of the crystals has so many entries for each level after the first.</summary>
    private const int ScoresPerLevel = 99;

    /// <summary>By kind, the dungeons that were cleared since the program started.</summary>
    public static int[] ClearCount { get; } = new int[Enum.GetValues<Kind>().Length];

    public required Label explane { get; init; }
    public required Label bestTitle { get; init; }
    public required Label bestScore { get; init; }
    public required Label title { get; init; }
    public required Label score { get; init; }
    public required Label DungeonInfo { get; init; }

    /// <summary>The record of the run, as "DungeonClear" takes it.</summary>
    public DictionaryObject Progress { get; } = [];

    public Kind Dungeon { get; private set; }
    public string ClearText { get; private set; } = "";
    public bool LevelUp => Progress.Bool(Earned);
    public bool HighScore => Progress.Long(Current) * (Play.Int("LV") + 1) > Play.Long("보상");

    /// <summary>
    /// Whether crystals are still standing when the time is up. Those that were broken pay all the same.
    /// </summary>
    public bool IsUnfinished =>
        Dungeon == Kind.Eradication && (Game.timeout || Field.deadMonster < Field.totalMonster);

    private static Field Field => Field.Instance!;
    private static Game Game => Game.Instance!;

    /// <summary>The player's record of this kind.</summary>
    private DictionaryReader Play => PlayOf(Dungeon);

    private DictionaryReader Row => RowOf(Dungeon);
    private DictionaryReader Goal => GoalOf(Dungeon);

    /// <summary>The field on which the player goes on in a kind of dungeon.</summary>
    public static string FieldOf(Kind kind)
    {
        DictionaryReader play = PlayOf(kind);
        int level = kind switch
        {
            Kind.Eradication => play.Int("LV"),
            Kind.Infinity => play.Int("최고"),
            _ => 0,
        };
        return BlackboardNet.IDToHex(BlackboardNet.DungeonID((int)kind, level));
    }

    /// <summary>What is said of the highest level of a kind, once the player has reached it; before, none.</summary>
    public static string? TopText(Kind kind)
    {
        int end = BlackboardNet.DungeonEndLevel(RowOf(kind).List("보상"));
        bool isTop = kind switch
        {
            Kind.Eradication => PlayOf(kind).Int("LV") >= end / ScoresPerLevel,
            Kind.Infinity => PlayOf(kind).Int("최고") >= end,
            _ => false,
        };
        return isTop ? GoalOf(kind).String("끝", "") : null;
    }

    /// <summary>Counts the clear, and decides whether it earns the next level.</summary>
    public void OnDungeonClear()
    {
        ClearCount[(int)Dungeon]++;
        switch (Dungeon)
        {
            case Kind.Boss:
                Announce(!HighScore, Progress.Int(Current));
                break;
            case Kind.Infinity:
                int best = Play.Int("최고");
                Progress[Current] = (long)best;
                if (TopText(Dungeon) is null) Earn(best + 2);
                break;
            case Kind.Eradication:
                if (!IsUnfinished && TopText(Dungeon) is null) Earn(Play.Int("LV") + 1);
                break;
        }
    }

    internal static void Reset() => Array.Clear(ClearCount);

    protected override void OnEnabled()
    {
        Dungeon = (Kind)BlackboardNet.ChapterIndex(Field.id);
        Progress.Clear();
        StartCounting();
        // A tower counts its floors from 1, and nothing while one is fought.
        bool tower = Dungeon == Kind.Infinity;
        title.Object.Active = score.Object.Active = !tower;
        bestScore.Text = Numbers.Short(Play.Long("최고") + (tower ? 1 : 0));
        score.Text = "0";
        ShowTexts();
        Setup.Instance?.onChangeLanaguage += ShowTexts;
        Game.onClear.Add(Close);
    }

    protected override void OnDisabled()
    {
        Setup.Instance?.onChangeLanaguage -= ShowTexts;
        if (BehaviourManager.ApplicationQuit || Field.Instance is null || Game.Instance is null) return;
        Game.onClear.Remove(Close);
        StopCounting();
    }

    private void ShowTexts()
    {
        DungeonInfo.Text = Data.String("String/키워드/던전목표", "");
        bestTitle.Text = Goal.String("최고", "")!;
        title.Text = Goal.String("현재", "")!;
        explane.Text = TopText(Dungeon) ?? Goal.String("설명", "")!;
    }

    private static DictionaryReader PlayOf(Kind kind) => Player.User.List("던전").Dictionary((int)kind);

    private static DictionaryReader RowOf(Kind kind) => Stages.Chapter(BlackboardNet.Map.Dungeon, (int)kind);

    private static DictionaryReader GoalOf(Kind kind) =>
        ((ListReader)Data.List("String/던전목표", [])).Dictionary((int)kind);

    private void Close() => Object.Get<BrixObject>()!.Release();

    private void Earn(int level)
    {
        if (level >= 1) Announce(true, level);
    }

    private void Announce(bool levelUp, int number)
    {
        Progress[Earned] = levelUp;
        ClearText = string.Format(CultureInfo.CurrentCulture, Data.String($"String/던전레벨업/{(int)Dungeon}", ""), number);
    }
}
