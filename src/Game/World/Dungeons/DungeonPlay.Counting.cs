using System.Globalization;
using Brix.IdleGame;
using Kind = Brix.Server.BlackboardNet.Dungeon;

namespace Brix;

public sealed partial class DungeonPlay
{
    private const string Life = BlackboardQ5.Property.생명력;

    private CreatureBehaviour? doll;

    /// <summary>The field's clock is held by this panel, until the next boss is there.</summary>
    private bool holdsClock;

    /// <summary>Writes the next boss into the field's row, and gives him the whole time limit.</summary>
    public bool NextBoss()
    {
        int beaten = Progress.Int(Current);
        ListReader names = Row.Dictionary("보스").List("목록"), levels = Row.Dictionary("보스").List("LV");
        ListObject kinds = Field.BattleField.List("몬스터", true);
        while (kinds.Count < 2) kinds.Add(null);
        kinds[0] = names.Count > 0 ? names.String(beaten % names.Count, "") : "";
        kinds[1] = levels.Long(Math.Min(beaten, levels.Count - 1));
        HoldClock(true);
        StagePlay.Instance!.FieldTime = 0;
        Game.lastBattleTime = -2;
        return true;
    }

    private void StartCounting()
    {
        if (Dungeon is Kind.Eradication or Kind.Boss) Progress[Increase] = Data.Long("Manager/증가", 0);
        switch (Dungeon)
        {
            case Kind.Eradication:
                Progress["LV"] = Play.Long("LV");
                Field.onMonsterDead.Add(OnCrystalDead);
                break;
            case Kind.Damage when Field.Monsters.Count > 0:
                ListenToDoll(OnDamage);
                break;
            case Kind.Damage:
                Field.onMonsterSpawned.AddOnceListener(OnDollSpawned);
                break;
            case Kind.Boss:
                Game.onFailedOverride += OnPartyBeaten;
                NextBoss();
                Field.onMonsterDead.Add(OnBossDead);
                Field.onMonsterSpawned.Add(BossSpawned);
                Game.delayDisable = true;
                break;
        }
    }

    private void StopCounting()
    {
        switch (Dungeon)
        {
            case Kind.Eradication:
                Field.onMonsterDead.Remove(OnCrystalDead);
                break;
            case Kind.Damage:
                Field.onMonsterSpawned.Remove(OnDollSpawned);
                IgnoreDoll(OnDamage);
                IgnoreDoll(DamageTalk);
                doll = null;
                break;
            case Kind.Boss:
                Game.onFailedOverride -= OnPartyBeaten;
                Field.onMonsterDead.Remove(OnBossDead);
                Field.onMonsterSpawned.Remove(BossSpawned);
                Game.delayDisable = false;
                HoldClock(false);
                break;
        }
    }

    private long Count(long amount)
    {
        long now = Progress.Long(Current) + amount;
        Progress[Current] = now;
        return now;
    }

    private void OnCrystalDead(CreatureBehaviour crystal)
    {
        long increase = Progress.Long(Increase);
        score.Text = (Count(increase) * (Play.Long("LV") + increase)).ToString("N0", CultureInfo.CurrentCulture);
    }

    private void OnDollSpawned()
    {
        if (Field.Monsters.Count == 0) return;
        ListenToDoll(OnDamage);
        ListenToDoll(DamageTalk);
    }

    private void ListenToDoll(Action listener)
    {
        doll = Field.Monsters[0];
        doll.AddInteractEvent(Life, Interaction.Trigger.감소, listener);
    }

    private void IgnoreDoll(Action listener) => doll?.RemoveInteractEvent(Life, Interaction.Trigger.감소, listener);

    private void OnDamage()
    {
        if (!IdleGame.Blackboard.Interaction.Last.TryGetValue(Life, out IdleGame.Blackboard.Interaction change)) return;
        score.Text = Numbers.Short(Count(-INumerics.ToLong(change.chg, 0)));
    }

    private void DamageTalk()
    {
        IgnoreDoll(DamageTalk);
        Talkbox.Say(Player.Creature!, Goal.String("대사", "")!);
    }

    private void BossSpawned() => HoldClock(false);

    private void OnBossDead(CreatureBehaviour boss)
    {
        score.Text = Numbers.Short(Count(Progress.Long(Increase)));
        Progress["CreatureID"] = boss.Data.name;
        Progress["CreatureLV"] = boss.Properties!.Long("LV");
        NextBoss();
    }

    /// <summary>The chain has no end: who has beaten one boss has won.</summary>
    private void OnPartyBeaten()
    {
        Field.onMonsterDead.Remove(OnBossDead);
        if (Progress.Long(Current) != 0) Game.onSuccess.Raise();
        else Game.Gameover();
    }

    private void HoldClock(bool hold)
    {
        if (hold != holdsClock) StagePlay.Instance?.Pause = holdsClock = hold;
    }
}
