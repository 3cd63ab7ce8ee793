/*
 * Moves a run along in the player's 플레이 record: StartBattle passes the field to FieldRun.Start,
 * Battle counts up 단계, and Gameover sets 시작 to 0, as ClearRules does after a win. MoneyThrow
 * stands apart and only lowers gold.
 */
namespace Brix.Server;

/// <summary>Entering a field and fighting its waves.</summary>
internal static class BattleRules
{
    public static IEnumerable<(string Name, Rule Rule)> All =>
    [
        ("StartBattle", StartBattle),
        ("Battle", Battle),
        ("MoneyThrow", MoneyThrow),
        ("Gameover", Gameover),
    ];

    private static object? StartBattle(ISocket socket)
    {
        FieldRun.Start(socket, socket.Packet<string>());
        return null;
    }

    private static object? Battle(ISocket socket)
    {
        DictionaryTracer play = socket.User.Dictionary("플레이", true);
        play.Set("단계", play.Long("단계", 0) + 1);
        return 0L;
    }

    private static object? MoneyThrow(ISocket socket)
    {
        long gold = socket.User.Long("골드", 0), thrown = socket.Packet<long>();
        // Of 100 gold, throwing 250 takes 100 and throwing −5 takes nothing. The guard matters
        // because Math.Clamp throws if gold, its upper bound, is below 0.
        if (gold > 0) socket.User.Set("골드", gold - Math.Clamp(thrown, 0, gold));
        return null;
    }

    private static object? Gameover(ISocket socket)
    {
        socket.User.Dictionary("플레이", true).Set("시작", 0L);
        return null;
    }
}
