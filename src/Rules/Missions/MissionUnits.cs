namespace Brix.Server;

/// <summary>How far a mission that watches a number of the documents has come.</summary>
internal static class MissionUnits
{
    /// <summary>Whole units of the watched number above what earlier claims used up.</summary>
    public static long Reached(ISocket socket, DictionaryReader row, long used = 0)
    {
        long unit = row.Long("단위", 0);
        return unit == 0 ? 0 : Math.Max(0, socket.LongQuery(row.String("대상", "")!) - used) / unit;
    }
}
