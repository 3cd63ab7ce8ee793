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
        else CountAway(socket, "PauseTime");
        return null;
    }

    private static object? NetworkRecovery(ISocket socket)
    {
        CountAway(socket, "NetworkError");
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

    /// <summary>Turns the time since a stamp into offline time; without a stamp nothing was missed.</summary>
    private static void CountAway(ISocket socket, string stamp)
    {
        long since = socket.User.Long(stamp, 0);
        if (since <= 0) return;
        socket.User.Dictionary("오프라인", true).Set("시간", socket.Epoch - since);
        socket.User.Set(stamp, 0L);
    }
}
