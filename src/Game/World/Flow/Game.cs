using Brix.IdleGame;
using Brix.Q5;
using Engine;

namespace Brix;

/// <summary>
/// The battle on the current field: it sets the party off, steps from wave to wave, and tells whether the field is won
/// or lost. What follows from that is for <see cref="StageFlow"/> to say.
/// </summary>
public sealed partial class Game : Component
{
    private Action? failedOverride;

    /// <summary>Runs once, at the next game over, instead of <see cref="onFailed"/>. It ends with the field.</summary>
    public event Action? onFailedOverride
    {
        add => failedOverride += value;
        remove => failedOverride -= value;
    }

    public static Game? Instance { get; private set; }

    /// <summary>The next wave may come.</summary>
    public SceneEvent onNextBattle { get; } = new();
    public SceneEvent onSuccess { get; } = new();
    public SceneEvent onFailed { get; } = new();

    /// <summary>The field is over, however it ended; the party is restored right afterwards.</summary>
    public SceneEvent onClear { get; } = new();

    /// <summary>
    /// An arena field stands: whoever chose the opponent sends "ArenaShowdown" now, in place of "StartBattle".
    /// </summary>
    public SceneEvent onArenaShowdown { get; } = new();

    public bool timeout { get; private set; }

    /// <summary>The field is won by lasting to the end of its time.</summary>
    public bool defence { get; private set; }

    /// <summary>A defence field that is also won with its last wave.</summary>
    public bool eradication { get; private set; }

    private static Field Field => Field.Instance!;
    private static ApiGateway Gateway => ApiGateway.Instance!;

    public void GameStart()
    {
        lastBattleTime = 0;
        timeout = false;
        defence = Field.Settings.Bool("디펜스");
        eradication = Field.Settings.Bool("박멸");
        WatchParty();
        foreach (CreatureBehaviour member in Party.Members) member.Controller.Transition(BlackboardQ5.Event.시작);
    }

    public void Timeout()
    {
        // All were beaten in time, and only the pause between two waves has run on.
        if (eradication && Field.deadMonster >= Field.totalMonster)
        {
            CancelSteps();
            onSuccess.Raise();
            return;
        }
        timeout = true;
        if (!defence) Gameover();
        else if (!Field.IsMonterExists) Battle();
        else
        {
            // A sequence that is cut short never reports its wave, so no step would wait for its end.
            if (!stepPending) Battle();
            Field.AllMonsterDead();
        }
    }

    public void Gameover()
    {
        if (failedOverride is null) onFailed.Raise();
        else OnceList.Run(ref failedOverride);
    }

    /// <summary>
    /// Leaves nothing of the battle behind, and puts the party back in its places, whole and holding.
    /// </summary>
    public void GameEnd()
    {
        CancelSteps();
        onClear.Raise();
        failedOverride = null;
        delayDisable = false;
        StagePlay.Instance?.ClearPause();
        ForgetParty();
        IProjectile.AllRelease();
        Player.Character?.Restore();
        for (int slot = 0; slot < PartnerCharacter.MaxSlot; slot++) Partner.Character?.Restore(slot);
        foreach (HPBar bar in HPBar.Dic.Values) bar.Clear();
    }

    /// <summary>Has the daily goods refilled when a new day has begun.</summary>
    public void CheckAutorecharge()
    {
        if (Web.Timer.IsLocalAnotherDay(Player.User.Dictionary("데이터_갱신").Long("일일")))
            Gateway.SendObject("CheckAutorecharge");
    }

    public void SendStartBattle(string id) => Gateway.SendObject("StartBattle", id);

    protected override void OnCreated() => Instance = this;

    protected override void OnDestroyed()
    {
        if (Instance != this) return;
        Instance = null;
        BehaviourManager.FixedOnceUpdate -= TakeStep;
        IdleGame.Blackboard.Field.InField -= OnEnterField;
    }

    internal static void Reset() => Instance = null;
}
