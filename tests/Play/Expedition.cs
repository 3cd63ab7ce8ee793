using Brix;
using Brix.IdleGame;
using Brix.Q5;
using Brix.Server;
using Engine;
using Phase = Brix.StageFlow.Phase;

namespace Play;

/// <summary>
/// The real game against the real server, played from field to field at the ten frames a second of an unfocused window.
/// </summary>
internal sealed class Expedition : IDisposable
{
    public const string Quest = "01000001", Crystals = "02000000",
        Doll = "02010000", Tower = "02020000", Bosses = "02030000";
    public const string Promotion = "03000000", Arena = "04000000";

    private const float Frame = .1f;

    private static readonly string[] fieldRules =
        ["StartBattle", "ArenaShowdown", "Gameover", "Gameclear", "DungeonClear", "PromotionClear", "ArenaClear"];

    /// <param name="prepare">Changes the player's document before he logs in.</param>
    public Expedition(Who who = Who.Tester, Action<DictionaryObject>? prepare = null, int seed = 1)
    {
        Play = new(who, prepare, fights: true, seed: seed);
        Listen();
    }

    public GamePlay Play { get; }

    /// <summary>The rules that have begun or ended a field since the last one was asked for.</summary>
    public List<string> Rules { get; } = [];

    /// <summary>All fields that were opened.</summary>
    public List<string> Visited { get; } = [];

    /// <summary>Somebody sits before the game, and moves something now and then.</summary>
    public static bool IsAttended { get; set; }

    public static Field Field => Field.Instance!;
    public static Brix.Game Battle => Brix.Game.Instance!;
    public static StagePlay Hud => StagePlay.Instance!;
    public static Phase Now => WorldScene.Flow!.Now;

    /// <summary>
    /// The tester, on a stage that he wins with ease and with the first promotion and the first level of every dungeon
    /// before him.
    /// </summary>
    public static void OnEarlyStage(DictionaryObject user)
    {
        user.Dictionary("스테이지", true)["현재"] = "00000002";
        user["던전"] = new ListObject();
        user["승급진행"] = 0L;
    }

    /// <summary>Makes the hero, and with him his partners, so many times as strong from the next field on.</summary>
    public static void Strengthen(double times) => PlayerCharacter.onCustomBuff += layer =>
        layer.Update(new DictionaryObject { ["버프_공격력"] = times, ["버프_생명력"] = times });

    public static void Pass(double seconds)
    {
        for (double passed = 0; passed < seconds; passed += Frame) Step();
    }

    public static void Until(Func<bool> reached, string what, double seconds = 200)
    {
        for (double passed = 0; !reached(); passed += Frame)
        {
            if (passed > seconds) throw new TimeoutException($"Waited in vain for {what}: {Now} of {Field.FieldID}.");
            Step();
        }
    }

    public static void UntilWave() => Until(() => Now == Phase.Fight && Field.Monsters.Count > 0, "a wave");

    /// <summary>Nobody strikes any more.</summary>
    public static void Freeze()
    {
        foreach (CreatureBehaviour creature in Field.Creatures.ToArray())
            creature.FSM!.Transition(BlackboardQ5.Event.홀드);
    }

    public static void Kill(IEnumerable<CreatureBehaviour> creatures)
    {
        foreach (CreatureBehaviour creature in creatures.ToArray()) creature.Controller.TryDead();
    }

    public static void RunOutOfTime() => Hud.FieldTime = Field.BattleField.Int("시간");

    /// <summary>Asks for a field as its screen would; a duel is against a weak opponent.</summary>
    public void Ask(string id)
    {
        Until(() => Now == Phase.Fight && Field.FieldMap == BlackboardNet.Map.Stage, "a stage");
        if (id is Promotion or Arena && !Brix.UI.VS.Instance!.HasEnemy)
            Brix.UI.VS.Instance.Enemy = "Assets/Data/Table/Enemy/PromotionB.json";
        Rules.Clear();
        Battle.EntryField(id);
    }

    /// <summary>Goes to a field and waits for its first wave.</summary>
    public void Enter(string id)
    {
        Ask(id);
        UntilWave();
        if (Field.FieldID != id)
            throw new InvalidOperationException($"{id} was asked for, but {Field.FieldID} is fought.");
    }

    /// <summary>Plays on until the next field is opened, and gives its id.</summary>
    public string Next()
    {
        int before = Visited.Count;
        Until(() => Visited.Count > before, "the next field");
        return Visited[before];
    }

    /// <summary>Closes the window, and opens it again.</summary>
    public void Restart()
    {
        Play.Restart();
        Listen();
    }

    public void Dispose()
    {
        IsAttended = false;
        Play.Dispose();
    }

    private static void Step()
    {
        const double between = 10;
        if (IsAttended && Clock.RealTime % between < Frame) SteppedGame.Glance();
        SceneLoop.Current.Advance(Frame);
    }

    private void Listen()
    {
        ApiGateway gateway = ApiGateway.Instance!;
        gateway.onResult.Add(result =>
        {
            if (fieldRules.Contains(result.method)) Rules.Add(result.method);
        });
        WorldScene.Flow!.onOpened.Add(() => Visited.Add(Field.FieldID));
        Battle.onArenaShowdown.ClearAdded();
        Battle.onArenaShowdown.Add(() =>
            gateway.SendObject("ArenaShowdown", new ListObject { Web.Timer.LocalEpoch, "u7", 1000L }));
    }
}
