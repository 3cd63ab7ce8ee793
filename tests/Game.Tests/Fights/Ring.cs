using Brix;
using Brix.IdleGame;
using Engine;
using Game.Tests.World;

namespace Game.Tests.Fights;

/// <summary>A world with the real tables in which bouts are fought, and which knows what one has left behind.</summary>
internal sealed class Ring : PartyTest
{
    private readonly int listeners;

    public Ring()
    {
        Bout.Compose();
        // Nothing is drawn: these fights are about what happens.
        Screen.Minimised = true;
        new Bout(Bout.Party("PromotionA"), []).Dispose();
        Frame(2);
        listeners = Listeners;
    }

    /// <summary>How many pooled objects are out.</summary>
    public int InUse => Pooled().Sum(pool => pool.Item2);

    private static int Listeners =>
        Brix.IdleGame.Timer.Callbacks + DataUpdateEvent.ListenerCount + Blackboard.Field.Listeners;

    public static void Advance(int framesASecond) => SceneLoop.Current.Advance(1f / framesASecond);

    public new string[] TakeLog() => base.TakeLog();

    /// <summary>
    /// What is still out of its pool or listed after a bout was put away and its last effects had time to end.
    /// </summary>
    public IEnumerable<string> LeftOver()
    {
        for (int i = 0; i < 30 && Pooled().Any(); i++) Advance(10);
        Advance(10);
        (string What, int Count)[] left =
        [
            .. Pooled(),
            ("creatures", Creatures.List.Count),
            ("creatures on the field", Blackboard.Field.IdToCreatures.Count + Blackboard.Field.NameToCreature.Count),
            ("walkers", Crowd.Active.Agents.Count),
            ("projectiles", IProjectile.Projectiles.Count),
            ("buffs", BuffInteract.CreaturesBuffs.Count + Blackboard.Field.BuffTargets.Count),
            ("life bars", HPBar.Dic.Count),
            ("listeners", Listeners - listeners),
        ];
        return left.Where(entry => entry.Count != 0).Select(entry => $"left over: {entry.Count} {entry.What}");
    }

    private static IEnumerable<(string, int)> Pooled() =>
        BrixPoolManager.SpawnManagers.Where(pool => pool.Value.refCount > 0).Select(pool =>
            (pool.Key, pool.Value.refCount));
}
