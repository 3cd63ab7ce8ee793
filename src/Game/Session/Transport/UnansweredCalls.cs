using System.Text.Json;
using Engine;

namespace Brix;

/// <summary>
/// The calls that the server leaves unanswered, on the disk: if the game ends before the server is back, its next start
/// hands them in ahead of the login. They lie there as they are sent, encrypted and signed. The server runs no call
/// twice and none of an earlier session, so an old file does no harm.
/// </summary>
internal static class UnansweredCalls
{
    internal sealed record SignedPacket(string Text, string Signature);

    private static string File => PlayerFolder.File("unanswered.json");

    public static IReadOnlyList<SignedPacket> Read()
    {
        List<SignedPacket>? packets = null;
        Try(() => packets = SafeFile.Read(File, bytes => JsonSerializer.Deserialize<List<SignedPacket>>(bytes)));
        return packets ?? [];
    }

    public static bool Write(IEnumerable<SignedPacket> packets) =>
        Try(() => SafeFile.Write(File, JsonSerializer.SerializeToUtf8Bytes(packets), secret: true));

    public static void Delete() => Try(() => System.IO.File.Delete(File));

    /// <summary>The game goes on without: the calls are still in memory.</summary>
    private static bool Try(Action step)
    {
        try
        {
            step();
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"Unanswered calls: {fault.Message}");
            return false;
        }
    }
}
