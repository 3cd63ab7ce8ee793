/*
 * Sets up a fan of creatures and keeps the skill enabled while one of them stands. Immediate
 * enables it, and OnEnabled works out the values, has TotemData place the totems and subscribes to
 * their release. OnReleaseSummon strikes each released totem off the list and disables the skill
 * after the last. OnDisabled unsubscribes, ends those still standing and calls UpdateSkillTime. A
 * null summonCreatures means that no totems are being tracked, which IsReady relies on.
 */
using System.Numerics;
using static Brix.BlackboardQ5.Property;

namespace Brix.IdleGame;

public sealed class TotemData : SkillData
{
    private const float Widest = 4;

    public override Type BehaviourType => typeof(TotemBehaviour);

    /// <summary>Its last key names the creature that is summoned.</summary>
    public DataReference creature { get; set; }

    /// <summary>From the middle of the fan to each totem.</summary>
    public float distance { get; set; } = 3;

    /// <summary>Degrees between two neighbours.</summary>
    public float angle { get; set; } = 15;

    /// <summary>The point of the ground that the camera looks at.</summary>
    public static Vector3 ScreenPivot => BattleHost.ScreenPivot?.Invoke() ?? Vector3.Zero;

    /// <summary>Sets up a fan of totems that opens towards the viewer, level with the owner.</summary>
    public List<CreatureBehaviour> Spawn(CreatureBehaviour owner, DictionaryObject properties, Team team, int count)
    {
        Vector3 middle = new(Math.Clamp(owner.Position.X, -Widest, Widest), 0, 0), way = new(0, 0, -distance);
        // With an angle of 15, an odd count puts one totem in the middle and the next at 15, -15,
        // 30 and -30 degrees; an even count has none in the middle and uses 7.5, -7.5, 22.5 and
        // -22.5.
        float between = angle * (MathF.PI / 180), innermost = count % 2 == 1 ? between : between / 2;
        List<CreatureBehaviour> totems = new(count);
        if (count % 2 == 1) totems.Add(Spawn(properties, team, middle, middle + way));
        // i counts only the totems beside the middle: i / 2 is the pair, and an odd i mirrors the
        // turn to the other side.
        for (int i = 0; totems.Count < count; i++)
        {
            float turn = (innermost + between * (i / 2)) * (i % 2 == 1 ? -1 : 1);
            totems.Add(Spawn(properties, team, middle, middle + way.RotateYaw(turn)));
        }
        return totems;
    }

    public CreatureBehaviour Spawn(DictionaryObject properties, Team team, Vector3 from, Vector3 to)
    {
        Vector3 place = FieldArea.Instance?.Intersect(from, to) ?? to;
        CreatureBehaviour totem = Q5.Manager.Instance.SpawnMonster(creature.Name, 0, null, place, Quaternion.Identity)
            ?? throw new KeyNotFoundException($"There is no creature \"{creature.Name}\" to summon.");
        // Placed a second time because the radius, which keeps the whole body inside the field, is
        // known only once the totem exists.
        totem.Controller.SetPosition(FieldArea.Instance?.Inside(place, totem.Data.radius) ?? place);
        totem.Team = new(team);
        properties.UpdateInChildren(totem.Properties!);
        totem.FSM!.Transition(BlackboardQ5.Event.시작);
        BattleHost.AddCreature?.Invoke(totem, "");
        return totem;
    }

    protected internal override void Read(DictionaryObject record)
    {
        base.Read(record);
        creature = DataReference.Parse(record.String("creature", null));
        // The present value is the fallback, so a record without the key keeps the default of 3,
        // and likewise 15 for the angle.
        distance = record.Float("distance", distance);
        angle = record.Float("angle", angle);
    }
}

/// <summary>Sets up totems and plays for as long as one of them stands. The cooldown counts from their end.</summary>
public sealed class TotemBehaviour : SkillInterval
{
    private List<CreatureBehaviour>? summonCreatures;

    public override bool IsImmediate => true;
    public override bool IsReady => base.IsReady && summonCreatures is null;
    public override float IntervalLerp => summonCreatures is null ? base.IntervalLerp : 1;

    public override bool Immediate(CreatureBehaviour target, float attackRange)
    {
        Enabled = true;
        return true;
    }

    public void OnReleaseSummon(BrixObject totem)
    {
        // OnDisabled has already taken the list, so a release that arrives during it must not
        // disable the skill again.
        if (summonCreatures is null) return;
        summonCreatures.Remove((CreatureBehaviour)totem);
        if (summonCreatures.Count == 0) Enabled = false;
    }

    public void OnRestore(CreatureBehaviour creature)
    {
        // Loops over a copy, since each release can come back through OnReleaseSummon, which
        // removes from the list and at the last one leads to its being set to null.
        foreach (CreatureBehaviour totem in summonCreatures?.ToArray() ?? []) totem.Release();
    }

    protected override void OnEnabled()
    {
        // Comes first because the count and the totems' values are read from these properties
        // below.
        MakeProperties();
        base.OnEnabled();
        summonCreatures = ((TotemData)Data).Spawn(Owner, Properties, Owner.Team.team, Properties.Int(갯수));
        foreach (CreatureBehaviour totem in summonCreatures)
        {
            totem.onReleased += OnReleaseSummon;
            Data.ShowHit(Transform, totem);
        }
        Owner.AddEvent(CreatureTrigger.Restore, OnRestore);
    }

    protected override void OnDisabled()
    {
        if (BehaviourManager.ApplicationQuit) return;
        Owner.RemoveEvent(CreatureTrigger.Restore, OnRestore);
        List<CreatureBehaviour> standing = summonCreatures ?? [];
        // The death of one may put others away, which must find nothing to change any more.
        summonCreatures = null;
        foreach (CreatureBehaviour totem in standing)
        {
            totem.onReleased -= OnReleaseSummon;
            // Totems that are already dead or put away get no death event.
            if (totem is { Alive: true, Initialized: true, IsDead: false })
                totem.FSM?.Transition(BlackboardQ5.Event.죽음);
        }
        UpdateSkillTime();
        base.OnDisabled();
    }
}
