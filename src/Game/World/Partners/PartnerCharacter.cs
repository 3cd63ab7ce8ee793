using System.Numerics;
using Brix.IdleGame;
using Brix.Q5;
using Engine;
using static Brix.BlackboardQ5;

namespace Brix;

/// <summary>The partners of one user: what all that he owns give him, and two slots for those who fight.</summary>
public sealed partial class PartnerCharacter : IDisposable
{
    public const int MaxSlot = 2;

    private readonly DictionaryObject user;
    private readonly KeepData?[] buffs = new KeepData?[MaxSlot];
    private readonly Vector3[] positions = new Vector3[MaxSlot], rotations = new Vector3[MaxSlot];
    private readonly string?[] fieldNames = new string?[MaxSlot];

    public PartnerCharacter(DictionaryObject user, Vector3[]? positions = null, Vector3[]? rotations = null)
    {
        this.user = user;
        positions?.CopyTo(this.positions, 0);
        rotations?.CopyTo(this.rotations, 0);
    }

    /// <summary>None for an empty slot.</summary>
    public CreatureController?[] controllers { get; } = new CreatureController?[MaxSlot];

    public CreatureBehaviour? GetCreature(int slot) => controllers[slot].OrNull()?.Creature;

    public Vector3 Position(int slot, Vector3 def) => GetCreature(slot)?.Position ?? def;

    /// <summary>
    /// Spawns the partner who is chosen for a slot. False when nobody is chosen, or he is there already.
    /// </summary>
    /// <param name="fieldName">The name of his stats in "Field"; with an empty one they are not shown there.</param>
    /// <param name="rotation">Euler angles in degrees.</param>
    public bool SpawnFollower(int slot, string fieldName, TeamLayer team, Vector3 position, Vector3 rotation)
    {
        string name = Document.List("동료선택").String(slot, "")!;
        if (name.Length == 0 || GetCreature(slot)?.Object.Name == name) return false;
        if (Partner.Row(name) is null)
        {
            Log.Warn($"There is no partner \"{name}\": slot {slot} stays as it is.");
            return false;
        }
        if (GetCreature(slot) is { } former)
        {
            Talkbox.Hush(former);
            former.Release();
        }
        fieldNames[slot] = fieldName;
        positions[slot] = position;
        rotations[slot] = rotation;

        // The layer comes before the formulas, or he would begin with less life than it allows him.
        var store = new PropertyController([]) { FieldKey = "Field." + name };
        buffs[slot] = new(store, Partner.RetentionBuffToPartnerBuff(CurrentRetentionBuffs));
        MakeFieldProperties(name, store.Data, store);

        CreatureBehaviour creature = Partner.Spawn(name, team, store.Data, position, rotation)!;
        Scenes.KeepAcrossScenes(creature.Object);
        controllers[slot] = creature.Controller;
        creature.Controller.Properties = store;
        creature.onRelease.Add(() => OnReleased(creature, store.Data));
        store.Data.Publish(fieldName);
        Partner.UpdateAwakeningCostume(creature.Controller.Model, name, Info(name).Int(0));
        return true;
    }

    /// <summary>
    /// Follows a new choice for one of the player's slots. In a fight the newcomer takes over the share of life.
    /// </summary>
    public void ChangedPartner(int slot)
    {
        CreatureBehaviour? old = GetCreature(slot), model = old ?? GetCreature(0) ?? Player.Creature;
        bool fighting = model is { State: not State.홀드 };
        double life = old?.Properties!.Double(Property.생명력) ?? 0;
        double oldMost = old?.Properties!.Double(Property.생명력_최대) ?? 0;

        string fieldName = fieldNames[slot] ?? Partner.FieldName[slot];
        if (!SpawnFollower(slot, fieldName, Layer.Player, positions[slot], rotations[slot]) || !fighting) return;
        CreatureBehaviour creature = GetCreature(slot)!;
        creature.FSM!.Transition(Event.시작);
        if (old is null) return;

        DictionaryObject stats = creature.Properties!;
        if (life <= 0) creature.Controller.TryDead();
        stats[Property.생명력] = life <= 0
            ? 0L
            : (long)Math.Clamp(life * stats.Double(Property.생명력_최대) / oldMost, 1, oldMost);
        HPBar.Find(creature)?.OnChangeLife();
    }

    /// <summary>The two change slots, each with his layer. Names in "Field" and places stay with the slots.</summary>
    public void SwitchingPartner()
    {
        for (int slot = 0; slot < MaxSlot; slot++) GetCreature(slot)?.Properties!.Withdraw(fieldNames[slot]);
        Array.Reverse(controllers);
        Array.Reverse(buffs);
        for (int slot = 0; slot < MaxSlot; slot++)
            GetCreature(slot)?.Properties!.Publish(fieldNames[slot] ??= Partner.FieldName[slot]);
    }

    /// <summary>Puts a partner back where he began: alive, whole, and waiting for "시작".</summary>
    public void Restore(int slot)
    {
        if (GetCreature(slot) is not { } creature) return;
        PropertyController store = creature.Controller.Properties;
        creature.Restore(MakeFieldProperties(creature.Object.Name, store.Data, store));
        creature.FSM?.Transition(Event.홀드);
        creature.Angles = rotations[slot];
        creature.Controller.SetPosition(positions[slot]);
    }

    /// <summary>Releases both creatures. The slots can be filled again.</summary>
    public void Dispose()
    {
        for (int slot = 0; slot < MaxSlot; slot++)
        {
            GetCreature(slot)?.Release();
            buffs[slot]?.Dispose();
            controllers[slot] = null;
            buffs[slot] = null;
        }
    }

    private void OnReleased(CreatureBehaviour creature, DictionaryObject stats)
    {
        int slot = Array.IndexOf(controllers, creature.Controller);
        if (slot < 0) return;
        stats.Withdraw(fieldNames[slot]);
        buffs[slot]?.Dispose();
        controllers[slot] = null;
        buffs[slot] = null;
    }
}
