using Brix.IdleGame;

namespace Brix;

/// <summary>
/// Hands the battle what it needs of the game: an option, the gateway and the field. Talk and cameras come from the
/// theatre.
/// </summary>
internal static class BattleSeam
{
    public static void Connect()
    {
        BattleHost.AutoSkill = () => Options.스킬자동;
        BattleHost.MoneyThrow = Charge;
        BattleHost.AddCreature = (creature, key) => Q5.Field.Instance?.AddCreature(creature, key, extra: true);
    }

    /// <summary>Opponents throw coins too, but not the player's.</summary>
    private static void Charge(CreatureBehaviour thrower, int coins)
    {
        if (thrower == Player.Creature) ApiGateway.Instance!.EnqueueObject("MoneyThrow", coins);
    }
}
