using Brix.IdleGame;
using Engine;

namespace Brix;

/// <summary>
/// The counters below "User/Temp", for guide missions that count what only the device sees.
/// Each runs from its mission's beginning until that is collected, and is 0 again then.
/// </summary>
public sealed class MissionRecord : Component
{
    private const string Kills = "몬스터처치", Buffs = "4종버프", Codex = "도감", Chest = "보물상자";

    internal static readonly string[] CountedBuffs = ["골드", "경험치", "공격력", "생명력"];

    private static readonly PathWatch buffs = new(OnUpdateBuff),
        codex = new(OnUpdateCollections), mask = new(OnUpdateMask);

    private static readonly Dictionary<string, Action> actions = new()
    {
        ["User/Temp/" + Kills] = KillMonster,
        ["User/Temp/" + Buffs] = Buffs4,
        ["User/Temp/" + Codex] = Collections,
    };

    public static bool IsKillMonsters { get; private set; }
    public static bool IsBuffs4 { get; private set; }
    public static bool IsCollections { get; private set; }

    private static NotifyMissions Bar => NotifyMissions.Instance!;

    /// <summary>Starts the counter that a condition's text begins with, if it is one.</summary>
    public static void Recored(string mission)
    {
        if (mission.IndexOf(' ') is >= 0 and var blank) actions.GetValueOrDefault(mission[..blank])?.Invoke();
    }

    public static void KillMonster()
    {
        // After a correction by the server the same mission begins again; a monster still counts once.
        StopKills();
        IsKillMonsters = true;
        Q5.Field.Instance!.onMonsterDead.Add(OnMonsterDead);
        Bar.onClear.Add(OnCleard);
        AtCompletion(OnCompleteKillMonster);
    }

    public static void Buffs4()
    {
        IsBuffs4 = true;
        buffs.Add("User/버프");
        AtCompletion(OnCompleteBuffs4);
        OnUpdateBuff();
    }

    public static void Collections()
    {
        IsCollections = true;
        codex.Add("User/도감");
        AtCompletion(OnCompleteCollections);
        OnUpdateCollections();
    }

    /// <summary>Counts the button's next press.</summary>
    public static void SetChestBox(Button button)
    {
        AtCompletion(OnCompleteChestBox);
        button.Clicked.AddOnceListener(() => Raise(Chest));
    }

    /// <summary>
    /// Reports once that adverts are removed, now or when they are: he can't turn buffs on any more then.
    /// </summary>
    public static void CheckRemoveAdsOnBuffMission()
    {
        mask.Add("User/기록/마스크");
        OnUpdateMask();
    }

    internal static void Reset()
    {
        IsKillMonsters = IsBuffs4 = IsCollections = false;
        buffs.Clear();
        codex.Clear();
        mask.Clear();
    }

    protected override void OnDestroyed() => Reset();

    private static void OnMonsterDead(CreatureBehaviour creature)
    {
        if (IsKillMonsters) Raise(Kills);
    }

    private static void OnCleard(bool clear)
    {
        if (clear) IsKillMonsters = false;
    }

    private static void OnUpdateBuff()
    {
        if (!IsBuffs4) return;
        if (Options.광고제거) AtNextStep(() => Record(Buffs, CountedBuffs.Length));
        else if (Player.User.Dictionary("버프") is { IsValid: true } ends)
            Record(Buffs, CountedBuffs.Count(buff => ends.Long(buff) > 0));
    }

    private static void OnUpdateCollections()
    {
        DictionaryReader groups = Player.User.Dictionary("도감");
        if (IsCollections
            && groups.Keys.SelectMany(group => groups.List(group)).Any(level => INumerics.ToLong(level, 0) > 0))
            Record(Codex, 1);
    }

    private static void OnUpdateMask()
    {
        if (!Options.광고제거) return;
        mask.Clear();
        AtNextStep(() => Press.Enqueue("MissionRemoveADS"));
    }

    private static void OnCompleteKillMonster(string mission)
    {
        StopKills();
        Record(Kills, 0);
    }

    private static void OnCompleteBuffs4(string mission)
    {
        IsBuffs4 = false;
        buffs.Clear();
        Record(Buffs, 0);
    }

    private static void OnCompleteCollections(string mission)
    {
        IsCollections = false;
        codex.Clear();
        Record(Codex, 0);
    }

    private static void OnCompleteChestBox(string mission) => Record(Chest, 0);

    private static void StopKills()
    {
        IsKillMonsters = false;
        Bar.onClear.Remove(OnCleard);
        Q5.Field.Instance!.onMonsterDead.Remove(OnMonsterDead);
    }

    private static void AtCompletion(Action<string> listener)
    {
        Bar.onComplete.Remove(listener);
        Bar.onComplete.AddOnceListener(listener);
    }

    private static void AtNextStep(Action report) => BehaviourManager.FixedOnceUpdate += () =>
    {
        if (NotifyMissions.Instance is not null) report();
    };

    private static void Raise(string counter) => Record(counter, Player.User.Dictionary("Temp").Long(counter) + 1);

    private static void Record(string counter, long count) =>
        Press.Enqueue("TempRecord", new ListObject { counter, count });
}
