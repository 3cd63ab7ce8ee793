using System.Buffers.Binary;

namespace Engine;

/// <summary>Finds out where a sound file can be entered.</summary>
internal static class OggPages
{
    private const int HeadLength = 27, EndInHead = 6, MostParts = 255;

    /// <summary>
    /// The latest place before a sample that lies in the middle of a page; 0 if there is none. Near the edges of a
    /// page, and on the first, the decoder loses its way when it is sent there, and may never come back.
    /// </summary>
    public static long EntryBefore(Stream file, long sample)
    {
        Span<byte> head = stackalloc byte[HeadLength], parts = stackalloc byte[MostParts];
        long entry = 0, begin = 0;
        for (file.Position = 0; file.ReadAtLeast(head, HeadLength, throwOnEndOfStream: false) == HeadLength;)
        {
            // Negative on a page in which no part ends.
            long end = BinaryPrimitives.ReadInt64LittleEndian(head[EndInHead..]);
            long middle = (begin + end) / 2;
            if (middle > sample) break;
            if (begin > 0 && end > begin) entry = middle;
            begin = Math.Max(begin, end);
            file.Position += LengthOf(file, parts[..head[^1]]);
        }
        file.Position = 0;
        return entry;
    }

    private static int LengthOf(Stream file, Span<byte> parts)
    {
        file.ReadExactly(parts);
        int length = 0;
        foreach (byte part in parts) length += part;
        return length;
    }
}
