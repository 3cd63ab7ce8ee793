using Brix;
using Brix.Q5;
using Brix.Server;
using Engine;

namespace Game.Tests.Play;

/// <summary>
/// Somebody who plays for the first time and is given nothing. He does what the guide bar asks, looks behind every red
/// dot, and tries a lost stage again once he has grown. From the second day on he spends his jewels once a day.
/// </summary>
internal sealed partial class Newcomer(Fingers fingers, TextWriter diary, Spending spending)
{
    /// <summary>After a loss he tries again when he is so much stronger, or after so many seconds.</summary>
    private const double Grown = 1.08, Patience = 120, PatienceAside = 600;

    private readonly Dictionary<string, double> notBefore = [];
    private readonly Dictionary<string, int> attempts = [];
    private readonly Dictionary<BlackboardNet.Map, (double Attack, double Time)> losses = [];
    private int ventures, day, lastShopping = 1;

    /// <summary>As it was when the last stage began, before any skill raised it.</summary>
    public double Attack { get; private set; }

    private static DictionaryReader User => Player.User;
    private static bool IsOnStage => Field.Instance!.FieldMap == BlackboardNet.Map.Stage;
    private static bool IsFighting => WorldScene.Flow!.Now == StageFlow.Phase.Fight;

    /// <summary>The game has started, for the first time or after a break.</summary>
    public void SitDown(int today)
    {
        day = today;
        notBefore.Clear();
        attempts.Clear();
        losses.Clear();
        WorldScene.Flow!.onFight.Add(() =>
        {
            if (IsOnStage) Attack = INumerics.ToDouble(Player.Character!.Properties["공격력"], 0);
        });
        WorldScene.Flow.onDecided.Add(won =>
        {
            diary.WriteLine(
                $"{Field.Instance!.FieldID} {(won ? "won" : "lost")} after {StagePlay.Instance!.FieldTime:F0} s");
            if (!won) losses[Field.Instance.FieldMap] = (Attack, Clock.RealTime);
        });
    }

    /// <summary>Does one thing, or watches the fight for a moment.</summary>
    public void Act()
    {
        fingers.GoHome();
        if (HideCanvas.Instance is { Hidden: true }
            || !(MindTheFight() || SpendPocketMoney() || GoShopping() || EmptyChests()
                || FollowGuide() || PlayBoard() || FollowDot()))
            fingers.Wait(2);
    }

    private bool MindTheFight()
    {
        if (!Options.스킬자동 && User.Dictionary("스킬").Count > 0 && fingers.Tap("SkillBar/Auto")) return true;
        return Dares(BlackboardNet.Map.Stage) && IsFighting
            && Stages.Current != Stages.Furthest && fingers.Tap("Stage/Challenge");
    }

    /// <summary>
    /// No dot leads to the summons. On the first day he draws weapons, if anything; then every other day, and in
    /// between the rest in turn.
    /// </summary>
    private bool GoShopping()
    {
        if (spending != Spending.Later && day == 1 && User.Long("보석") >= Draws && IsDue("Draws", AfterFailure))
            lastShopping = 0;
        if (lastShopping == day || !fingers.Tap("Summon")) return false;
        string part = BlackboardNet.Inventories[lastShopping == 0 || day % 2 == 0 ? 0 : 1 + day / 2 % 3];
        lastShopping = day;
        if (fingers.Choose("Summon/" + part)) Summon();
        diary.WriteLine($"Summons: {part}, {User.Long("보석")} jewels left");
        return true;
    }

    /// <summary>No dot leads to the chests either. He opens them when a heap has come together.</summary>
    private bool EmptyChests()
    {
        const int heap = 20, secondsEach = 1;
        long chests = User.Long("보물상자");
        if (chests < heap || !IsDue("Chests", Seldom) || !fingers.Tap("Chest")) return false;
        if (fingers.Choose("Chest/Five") && fingers.Tap("Chest/Open"))
            fingers.WaitFor(() => User.Long("보물상자") < NotifyRewardBox.Many, chests * secondsEach);
        diary.WriteLine($"Chests: {User.Long("보물상자")} of {chests} left");
        return true;
    }

    /// <summary>Every field is entered from a stage.</summary>
    private bool Dares(BlackboardNet.Map map) => IsOnStage && (!losses.TryGetValue(map, out var loss)
        || Attack >= loss.Attack * Grown
        || Clock.RealTime > loss.Time + (map == BlackboardNet.Map.Stage ? Patience : PatienceAside));

    /// <summary>Whether he feels like it again; then he won't for a while.</summary>
    private bool IsDue(string errand, double pause)
    {
        if (Clock.RealTime < notBefore.GetValueOrDefault(errand)) return false;
        notBefore[errand] = Clock.RealTime + pause;
        return true;
    }

    /// <summary>A field beside the stages was asked for: he watches it to its end.</summary>
    private void Watch()
    {
        const double longestChange = 10, longestField = 200;
        if (fingers.WaitFor(() => !IsOnStage, longestChange))
            fingers.WaitFor(() => IsOnStage && IsFighting, longestField);
    }
}
