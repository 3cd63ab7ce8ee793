using System.Text;

namespace Engine;

/// <summary>Puts syllables together that arrive as separate letters, as file names from some systems do.</summary>
public static class Hangul
{
    private const int First = 0xAC00, Lead = 0x1100, Vowel = 0x1161, Tail = 0x11A7, Leads = 19, Vowels = 21, Tails = 28;

    /// <summary>Reads one character, or one syllable written in parts, and moves on behind it.</summary>
    public static int Next(string text, ref int at)
    {
        Rune.DecodeFromUtf16(text.AsSpan(at), out Rune rune, out int length);
        at += length;
        int syllable = rune.Value, lead = syllable - Lead;
        if ((uint)lead < Leads && at < text.Length && (uint)(text[at] - Vowel) < Vowels)
            syllable = First + (lead * Vowels + (text[at++] - Vowel)) * Tails;
        if ((uint)(syllable - First) < Leads * Vowels * Tails && (syllable - First) % Tails == 0
            && at < text.Length && text[at] - Tail is > 0 and < Tails)
            syllable += text[at++] - Tail;
        return syllable;
    }
}
