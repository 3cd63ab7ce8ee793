namespace Brix.Server;

/// <summary>Time away, small records of the client and the flags a player may set.</summary>
internal static class SessionRules
{
    public static IEnumerable<(string Name, Rule Rule)> All =>
    [
        ("GamePause", GamePause),
        ("NetworkRecovery", NetworkRecovery),
        ("TempRecord", TempRecord),
        ("UserMask", UserMask),
        ("MissionRemoveADS", MissionRemoveADS),
    ];

    private static object? GamePause(ISocket socket)
    {
        if (socket.Packet<bool>()) socket.User.Set("PauseTime", socket.Epoch);
        else CountAway(socket, "PauseTime", "NetworkError");
        return null;
    }

    private static object? NetworkRecovery(ISocket socket)
    {
        CountAway(socket, "NetworkError", "PauseTime");
        return null;
    }

    private static object? TempRecord(ISocket socket)
    {
        ListObject request = socket.Packet<ListObject>();
        socket.User.Dictionary("Temp", true).SetNamed(request.String(0, "")!, request.Long(1, 0));
        return null;
    }

    private static object? UserMask(ISocket socket)
    {
        const uint own = (uint)BlackboardNet.UserMask.랭킹_오픈;
        socket.User.Dictionary("기록", true).AddObject("마스크", (uint)socket.Packet<long>() & own, false);
        return null;
    }

    private static object? MissionRemoveADS(ISocket socket)
    {
        if (socket.User.AdsRemove()) socket.User.Dictionary("버프", true).Set("가속", 1L);
        return null;
    }

    /// <summary>
    /// Adds the time since a stamp to the offline time that the player hasn't claimed; without a stamp nothing was
    /// missed. What the other stamp covers too counts once.
    /// </summary>
    private static void CountAway(ISocket socket, string stamp, string other)
    {
        long since = socket.User.Long(stamp, 0);
        if (since <= 0) return;
        DictionaryTracer offline = socket.User.Dictionary("오프라인", true);
        offline.Set("시간", offline.Long("시간", 0) + socket.Epoch - since);
        socket.User.Set(stamp, 0L);
        if (socket.User.Long(other, 0) > 0) socket.User.Set(other, socket.Epoch);
    }
}
