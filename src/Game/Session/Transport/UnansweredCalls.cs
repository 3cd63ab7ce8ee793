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

    private static Task<bool> writing = Task.FromResult(true);

    private static string File => PlayerFolder.File("unanswered.json");

    public static IReadOnlyList<SignedPacket> Read()
    {
        writing.Wait();
        List<SignedPacket>? packets = null;
        Try(() => packets = SafeFile.Read(File, bytes => JsonSerializer.Deserialize<List<SignedPacket>>(bytes)));
        return packets ?? [];
    }

    /// <summary>
    /// Writes them beside the game: where the server waits for a busy disk, the picture shall not wait too.
    /// </summary>
    /// <returns>Whether they are on the disk.</returns>
    public static Task<bool> Write(IEnumerable<SignedPacket> packets)
    {
        writing.Wait();
        string path = File;
        byte[] bytes = JsonSerializer.SerializeToUtf8Bytes(packets);
        return writing = Task.Run(() => Try(() => SafeFile.Write(path, bytes, secret: true)));
    }

    public static void Delete()
    {
        writing.Wait();
        Try(() => System.IO.File.Delete(File));
    }

    internal static void Reset() => writing.Wait();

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
