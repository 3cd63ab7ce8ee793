/*
 * Holds the static pools that states are taken from, shared by all machines. StateDefine picks the
 * ordinary ones by request, while the properties offer special states that can fill a slot
 * instead. All are typed as IState, so code that needs more than the base must test the type, as
 * DamageIceMaker does for StayIceMaker.
 */
namespace Brix.Match3;

public sealed partial class Fsm
{
    /// <summary>
    /// The order must be that of the State enum, since StateDefine uses the request as index:
    /// Destroy is 3 and gets the fourth pool. A new state needs its entry at the same place, and
    /// Max has none.
    /// </summary>
    private static readonly BoardPool<IState>[] define =
    [
        Pool(100, static () => new Stay()), Pool(100, static () => new Fall()), Pool(100, static () => new ISwap()),
        Pool(100, static () => new Destroy()), Pool(100, static () => new Appear()),
        Pool(100, static () => new FallDestroy()),
    ];

    public static BoardPool<IState> BaseStay { get; } = Pool(50, static () => new IStay());
    public static BoardPool<IState> StateEvent { get; } = Pool(50, static () => new IStateEvent());
    public static BoardPool<IState> StateFallEvent { get; } = Pool(50, static () => new IStateFallEvent());
    public static BoardPool<IState> StateGroupFall { get; } = Pool(30, static () => new GroupFall());
    public static BoardPool<IState> StateDamage { get; } = Pool(30, static () => new IStateDamage());
    public static BoardPool<IState> StateDamageSolid { get; } = Pool(30, static () => new DamageSolid());
    public static BoardPool<IState> StateDamageColors { get; } = Pool(30, static () => new DamageColors());
    public static BoardPool<IState> StayCounters { get; } = Pool(30, static () => new StayCounter());
    public static BoardPool<IState> StayIceMakers { get; } = Pool(30, static () => new StayIceMaker());
    public static BoardPool<IState> DamageIceMakers { get; } = Pool(30, static () => new DamageIceMaker());
    public static BoardPool<IState> StayCollectors { get; } = Pool(30, static () => new StayCollector());

    /// <summary>The states that an ordinary tile uses for each request.</summary>
    public static BoardPool<IState> StateDefine(State request) => define[(int)request];

    /// <summary>
    /// The factory is typed by the base, so that pools of different states share one type and fit
    /// into one array.
    /// </summary>
    private static BoardPool<IState> Pool(int create, Func<IState> onCreate) => new(create, onCreate);
}
