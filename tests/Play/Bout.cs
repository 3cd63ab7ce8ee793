/*
 * Stages a fight on the game's global state. The constructors put the user document under
 * Data.Root, initialize Player and start team A, then either keep a queue of waves or spawn a
 * second party on the monster layer. From there the battle timer drives Step, which sends in the
 * next wave once no monster stands, while Won and Lost are worked out from creature counts
 * whenever they are read. Compose has to run before the first bout, and Dispose has to end one
 * bout before the next begins.
 */
using System.Numerics;
using Brix;
using Brix.IdleGame;
using Brix.Q5;
using Brix.Server;
using Engine;
using BattleTimer = Brix.IdleGame.Timer;
using Wave = System.Collections.Generic.List<(string Name, long Level)>;

namespace Play;

/// <summary>
/// One real fight without server, rules or interface: the party of a document against waves of monsters, or against
/// another party. The gallery shows it, the tests play it and the benches measure it.
/// </summary>
internal sealed class Bout : IDisposable
{
    /// <summary>
    /// Stays empty in a duel, so Step spawns nothing and Won depends on the opposing party alone.
    /// </summary>
    private readonly Queue<Wave> waves = [];
    private readonly Formation formation;
    private readonly PlayerCharacter? opponent;
    private bool begun;

    public Bout(DictionaryObject user, IEnumerable<Wave> waves, Formation formation = Formation.쐐기꼴) : this(user)
    {
        this.waves = new(waves);
        this.formation = formation;
    }

    public Bout(DictionaryObject user, DictionaryObject other) : this(user)
    {
        TeamLayer outside = BlackboardQ5.Layer.Monster;
        // Flips x only: a place at (-3, 0, 1) becomes (3, 0, 1), so both parties stand opposite
        // each other in the same order.
        Vector3 mirror = new(-1, 1, 1), left = new(0, -90, 0);
        opponent = new(other, new(other));
        opponent.Spawn("EnemyPlayer", outside, Player.Instance.position * mirror, left);
        for (int slot = 0; slot < PartnerCharacter.MaxSlot; slot++)
            opponent.partner.SpawnFollower(
                slot, $"EnemyPartner_{slot}", outside, Partner.Instance.positions[slot] * mirror, left);
        foreach (CreatureBehaviour member in Creatures.TeamCreatures[Team.Outside]) Brix.UI.VS.Mark(member);
        Begin(Team.Outside);
    }

    private Bout(DictionaryObject user)
    {
        Data.Root["User"] = user;
        Player.OnInitialized();
        Begin(Team.A);
        // Hooked before the public constructor fills in the waves; until then the empty queue
        // makes Step return at once.
        BattleTimer.OnFixedUpdate += Step;
    }

    public bool Lost => Standing(BlackboardQ5.Layer.Player) == 0;
    /// <summary>
    /// The queue is checked too, because between two waves no monster stands although the fight
    /// goes on.
    /// </summary>
    public bool Won => waves.Count == 0 && Standing(BlackboardQ5.Layer.Monster) == 0;

    /// <summary>What every bout needs, once the tables are there: pools, walls, life bars and numbers.</summary>
    public static void Compose()
    {
        Blackboard.Initialize();
        new SceneObject("Pools").Add<BrixPoolManager>(pools => pools.spawnMax = 128);
        new SceneObject("Area").Add<FieldArea>(area => area.size = Manager.Instance.FieldSize);
        LifeSigns.Compose();
    }

    /// <summary>A stored opponent, as "PromotionC", with another hero, other partners or skills if given.</summary>
    public static DictionaryObject Party(
        string stored, string? hero = null, string[]? partners = null, string[]? skills = null)
    {
        var user = (DictionaryObject)Assets.Instance!.LoadData(Assets.Instance.TableNameToPath(stored)!)!;
        if (hero is not null) user["CreatureID"] = user.List("장착", true)[(int)EquipIndex.코스튬] = hero;
        if (partners is not null)
        {
            DictionaryObject known = user.Dictionary("동료정보", true);
            // Each partner gets its own copy of the first known partner's record, so the document
            // must hold at least one; a record already under that name is replaced.
            foreach (string name in partners) known[name] = ((ListObject)known.Values[0]!).CloneInChildren();
            user["동료선택"] = Listed(partners);
        }
        if (skills is not null)
        {
            foreach (string name in skills) user.Dictionary("스킬", true)[name] = new DictionaryObject { ["LV"] = 3L };
            user["스킬슬롯"] = new ListObject { Listed(skills) };
        }
        return user;
    }

    /// <summary>The waves of a field's row.</summary>
    public static IEnumerable<Wave> WavesOf(DictionaryObject row)
    {
        ListObject kinds = row.List("몬스터", true);
        // Kinds is a flat list of name and level pairs, and counts[i] belongs to pair i: kinds [a,
        // 5, b, 7] with counts [2, 1] give (a, 5), (a, 5), (b, 7).
        return row.List("소환", true).Cast<ListObject>().Select(counts => Enumerable.Range(0, counts.Count)
            .SelectMany(i => Enumerable.Repeat((kinds.String(2 * i, "")!, kinds.Long(2 * i + 1)), counts.Int(i)))
            .ToList());
    }

    /// <summary>Puts everything away.</summary>
    public void Dispose()
    {
        // Unhooked first, so that no tick sends in a wave while the field is being emptied.
        BattleTimer.OnFixedUpdate -= Step;
        IProjectile.AllRelease();
        opponent?.partner.Dispose();
        Manager.Instance.ReleaseAllCreatures();
    }

    private static ListObject Listed(string[] names) => [.. names];

    private static int Standing(TeamLayer side) => Blackboard.Field.GetCreatureCount(side.layerMask);

    private static void Begin(Team team)
    {
        foreach (CreatureBehaviour member in Creatures.TeamCreatures[team])
            member.Controller.Transition(BlackboardQ5.Event.시작);
    }

    private void Step()
    {
        // The count is tested first, so a wave leaves the queue only when it is spawned in this
        // same step.
        if (Standing(BlackboardQ5.Layer.Monster) > 0 || !waves.TryDequeue(out Wave? wave)) return;
        // The first wave gathers around the origin, later ones around the party's front with Z set
        // to 0.
        Vector3 centre = begun ? Field.PartyFront() with { Z = 0 } : default;
        begun = true;
        foreach (CreatureBehaviour monster in Manager.Instance.SpawnMonster(centre, null, formation, wave))
        {
            monster.Controller.Transition(BlackboardQ5.Event.시작);
            monster.Controller.MaterialEffect!.AlphaFadeIn(.5f, BlackboardQ5.ShaderPropertyTintColor, false);
        }
    }
}
