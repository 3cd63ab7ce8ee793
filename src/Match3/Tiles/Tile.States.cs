/*
 * Chooses a tile's state pools from its flags and properties, then draws from them for each
 * object. InitFsmMethods must run after the properties are read and before MakeFsmStates, which
 * takes new states from the pools and links them. A null pool means that the tile lacks that
 * state, and links to it are null too.
 */
namespace Brix.Match3;

// Which states the objects of a tile get, and which state each request leads to.
public sealed partial class Tile
{
    private readonly Fsm.IState?[] states = new Fsm.IState?[(int)Fsm.State.Max];
    private BoardPool<Fsm.IState> stay = null!;
    private BoardPool<Fsm.IState>? fall, swap, destroy, fallDestroy, damage;

    private void InitFsmMethods()
    {
        bool fixedTile = IsFlag(Flag.고정), indestructible = IsFlag(Flag.파괴불가);
        fall = fixedTile
            ? null
            : HasPropertyData(Property.Name.Size) ? Fsm.StateGroupFall : Fsm.StateDefine(Fsm.State.Fall);
        swap = IsFlag(Flag.조작불가) ? null : Fsm.StateDefine(Fsm.State.Swap);
        destroy = indestructible ? null : Fsm.StateDefine(Fsm.State.Destroy);
        fallDestroy = indestructible ? null : Fsm.StateDefine(Fsm.State.FallDestroy);
        // ColorGroup wins over Solid when a tile has both.
        damage = indestructible || !IsFlag(Flag.내구도) ? null
            : HasPropertyData(Property.Name.ColorGroup) ? Fsm.StateDamageColors
            : HasPropertyData(Property.Name.Solid) ? Fsm.StateDamageSolid
            : Fsm.StateDamage;
        if (IsFlag(Flag.수집)) stay = Fsm.StayCollectors;
        else if (HasPropertyData(Property.Name.Counter)) stay = Fsm.StayCounters;
        else if (GetPropertyData(Property.Name.Production) is PropertyProduction { flag: PropertyProduction.Flag.얼음땡 })
        {
            stay = Fsm.StayIceMakers;
            // Set even for an indestructible tile, whose destroy pool was null until here; with no
            // damage pool, hits lead straight to this state.
            destroy = Fsm.DamageIceMakers;
            damage = null;
        }
        else stay = Fsm.StateDefine(Fsm.State.Stay);
    }

    /// <summary>
    /// The six states of a new object, each knowing where a request leads. The array is used again for the next object:
    /// its machine copies it at once.
    /// </summary>
    public Fsm.IState?[] MakeFsmStates(ListObject? fieldProperties)
    {
        Fsm.IState rest = stay.New(), appear = Fsm.StateDefine(Fsm.State.Appear).New();
        Fsm.IState? end = destroy?.New(), falling = fall?.New(),
            swapping = swap?.New(), fallingEnd = fallDestroy?.New();
        // Without durability a hit is the end itself; otherwise the damage state stands in front,
        // holding the hit points and links to both the end and rest.
        Fsm.IState? hit = end;
        if (damage is not null && fieldProperties is not null)
        {
            var durable = (Fsm.IStateDamage)damage.New();
            durable.hp = FieldPropertyData(FieldProperty.Durability, fieldProperties);
            durable.destroy = end;
            durable.transtions[(int)Fsm.State.Stay] = rest;
            hit = durable;
        }
        rest.Lead(Fsm.State.Fall, falling).Lead(Fsm.State.Swap, swapping)
            .Lead(Fsm.State.Destroy, hit).Lead(Fsm.State.Appear, appear);
        appear.Lead(Fsm.State.Stay, rest);
        // Only a booster can go from a swap straight into its hit.
        swapping?.Lead(Fsm.State.Stay, rest).Lead(Fsm.State.Destroy, IsFlag(Flag.부스터) ? hit : null);
        falling?.Lead(Fsm.State.Stay, rest).Lead(Fsm.State.Destroy, fallingEnd);
        fallingEnd?.Lead(Fsm.State.Destroy, hit);

        // The slots are looked up by Fsm.State number, as Throw does for Stay, so this order must
        // match the enum.
        states[0] = rest;
        states[1] = falling;
        states[2] = swapping;
        states[3] = hit;
        states[4] = appear;
        states[5] = fallingEnd;
        return states;
    }
}
