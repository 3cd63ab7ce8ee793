/*
 * Raises onAdminBuff from the buff in the player's data. CheckAdminBuff and changes under buffKeys
 * restart a single routine, which reads the state once and then follows the clock.
 */
using Engine;

namespace Brix;

public sealed partial class Q5Behaviour
{
    private const int Running = 1;
    private static readonly string[] buffKeys = ["User", "운영자_버프"];
    private static readonly Wait second = new Wait.RealSeconds(1);

    private Routine? buff;

    public void CheckAdminBuff()
    {
        SendMethod("UpdateAdminBuff");
        WatchBuff(null);
    }

    private void WatchBuff(object? update)
    {
        // The old routine still holds the end time it read, and would raise false at that moment.
        Stop(buff);
        buff = Run(RunBuff());
    }

    /// <summary>The server is asked when the buff's time is over: there may be a next one.</summary>
    private IEnumerator<Wait?> RunBuff()
    {
        DictionaryReader state = Player.User.Dictionary("운영자_버프");
        string id = state.String("ID", "")!;
        long end = state.Long("종료"), phase = state.Long("상태");
        if (phase == Running && id.Length > 0)
        {
            onAdminBuff.Raise(true);
            while (Web.Timer.Epoch < end) yield return second;
            onAdminBuff.Raise(false);
            SendMethod("UpdateAdminBuff");
            yield break;
        }
        // A running buff has returned above, so this is a phase below 1 whose end has passed.
        if (id.Length > 0 && phase <= Running && Web.Timer.Epoch >= end) SendMethod("UpdateAdminBuff");
        onAdminBuff.Raise(false);
    }
}
