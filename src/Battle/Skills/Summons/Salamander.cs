/*
 * Summons one creature near the owner and ends it when its time is up. Impact spawns it, moves it
 * to a free place, gives it stats, starts it and hands CountDown to onDuration. CountDown calls
 * UpdateSkillTime and then Dismiss, which sends the death event; Release and a failed step go to
 * Dismiss directly. While onDuration is active the skill isn't ready.
 */
using System.Numerics;
using Engine;
using static Brix.BlackboardQ5.Property;

namespace Brix.IdleGame;

public sealed class SalamanderData : SkillData
{
    public override Type BehaviourType => typeof(SalamanderBehaviour);

    /// <summary>Its last key names the creature that is summoned.</summary>
    public DataReference creature { get; set; }

    public CreatureBehaviour Spawn(Team team, DictionaryObject properties, Vector3 position, Quaternion rotation) =>
        Q5.Manager.Instance.Spawn(creature.Name, team, null, position, rotation)
        ?? throw new KeyNotFoundException($"There is no creature \"{creature.Name}\" to summon.");

    protected internal override void Read(DictionaryObject record)
    {
        base.Read(record);
        creature = DataReference.Parse(record.String("creature", null));
    }
}

/// <summary>
/// Summons a creature that fights beside its owner for a while. The cooldown counts from the summon's end.
/// </summary>
public sealed class SalamanderBehaviour : SkillInterval
{
    private const string FieldKey = "Salamander";
    private const float Farthest = 5;

    private readonly CreatureReference Summon = new(true);
    private readonly DictionaryObject SummonProperties = [];
    private readonly SkillSteps onDuration = new();
    private float left;

    public override bool IsImmediate => true;
    public override bool IsReady => base.IsReady && !onDuration.IsActive;
    public override float IntervalLerp => onDuration.IsActive ? 1 : base.IntervalLerp;

    public override void Impact()
    {
        base.Impact();
        var data = (SalamanderData)Data;
        // It is spawned on the owner first, because the search for a free place needs the radius
        // from the creature's own data.
        CreatureBehaviour summon = data.Spawn(Owner.Team.team, Properties, Owner.Position, Owner.Rotation);
        Vector3 place = SummonPosition(summon.Data.radius);
        summon.Controller.SetPosition(FieldArea.Instance?.Inside(place, summon.Data.radius) ?? place);
        SummonProperties["Owner"] = Owner.Properties;
        int level = Properties.Int("LV");
        // The stats must be there before the start event below, and they are worked out with the
        // owner's properties at hand under "Owner".
        summon.Properties =
            Q5.Manager.Instance.InitializeMonsterProperties(data.creature.Name, level, SummonProperties);
        summon.FSM!.Transition(BlackboardQ5.Event.시작);
        BattleHost.AddCreature?.Invoke(summon, FieldKey);
        Summon.Creature = summon;
        left = Properties.Float(지속시간);
        onDuration.Start(Object, CountDown, Dismiss);
        data.ShowHit(Transform, summon);
    }

    /// <summary>The nearest free place ahead of the owner, beside or behind him.</summary>
    public Vector3 SummonPosition(float radius)
    {
        // With a radius of 0 the distance below would stay at 1 and the search might never end.
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(radius);
        Vector3 ahead = Owner.Forward, beside = ahead.YawClockwise(ahead.X >= 0 ? 1 : -1);
        // A radius of 0.5 tries 1.5, 2, 2.5 and so on up to 5, four directions at each distance. A
        // radius above 4 skips the loop and takes the fallback, which isn't checked for being
        // free.
        for (float distance = radius + 1; distance <= Farthest; distance += radius)
        {
            foreach (Vector3 direction in (ReadOnlySpan<Vector3>)[ahead, beside, -beside, -ahead])
            {
                Vector3 place = Owner.Position + direction * distance;
                if (Collision.Range(place, radius, int.MaxValue, null) == 0) return place;
            }
        }
        return Owner.Position - ahead * (2 * radius);
    }

    public override void Release()
    {
        base.Release();
        Dismiss();
    }

    private void CountDown()
    {
        // A summon that is gone ends the play at once, whatever time is left.
        if (Summon.Creature is not null && (left -= Clock.FixedStep) > 0) return;
        UpdateSkillTime();
        Dismiss();
    }

    private void Dismiss()
    {
        // Clearing the reference afterwards means that a second call sends no second death event.
        Summon.Creature?.FSM?.Transition(BlackboardQ5.Event.죽음);
        Summon.Creature = null;
        onDuration.Stop();
    }
}
