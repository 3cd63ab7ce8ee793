using System.Buffers.Binary;

namespace Brix.Host;

/// <summary>
/// The file beside a store in which SQLite keeps its newest pages. After a kill it stays there, and whoever then puts
/// an older store back from a backup would find both mixed.
/// </summary>
internal static class WriteAheadLog
{
    private const int Header = 32, FrameHeader = 24, PageSizeAt = 8, LastCommitAt = 60, FirstPage = 1;

    /// <summary>"SQLi", with which each first page begins.</summary>
    private const int Mark = 0x53514C69;

    /// <summary>Puts the log aside if its first commit doesn't follow the store's last one.</summary>
    public static void LeaveForeign(string file, string date)
    {
        string log = file + StoreFile.Log;
        if (File.Exists(file) && File.Exists(log) && FirstCommit(log) - LastCommit(file, 0) > 1)
            File.Move(log, log + date, overwrite: true);
    }

    /// <summary>Every commit has written the first page anew. Earlier versions have left logs without it.</summary>
    private static int? FirstCommit(string log)
    {
        if (Number(log, PageSizeAt) is not (> 0 and var pageSize)) return null;
        long frame = Header;
        while (Number(log, frame) is { } page)
        {
            if (page == FirstPage) return LastCommit(log, frame + FrameHeader);
            frame += FrameHeader + pageSize;
        }
        return null;
    }

    /// <summary>None where the page is damaged, which tells nothing against a log that has it whole.</summary>
    private static int? LastCommit(string file, long firstPage) =>
        Number(file, firstPage) == Mark ? Number(file, firstPage + LastCommitAt) : null;

    private static int? Number(string file, long position)
    {
        Span<byte> bytes = stackalloc byte[sizeof(int)];
        using FileStream stream = File.OpenRead(file);
        stream.Position = position;
        return stream.ReadAtLeast(bytes, bytes.Length, throwOnEndOfStream: false) == bytes.Length
            ? BinaryPrimitives.ReadInt32BigEndian(bytes)
            : null;
    }
}
