using System.Globalization;
using System.Text;

namespace Brix.Server;

public static partial class BlackboardNet
{
    public const int NicknameMin = 2;
    public const int NicknameLimit = 12;

    /// <summary>
    /// Why a name is refused: the word in the way, or the empty text for its length and for what can't be seen.
    /// None: it may be used.
    /// </summary>
    public static string? CheckNickname(string text, DictionaryReader bans)
    {
        string name = text.Trim().Composed().ToLowerInvariant();
        if (name.Length is < NicknameMin or > NicknameLimit) return "";
        if (!name.Any(char.IsLetterOrDigit) || name.EnumerateRunes().Any(IsUnseen)) return "";
        if (name.StartsWith("guest", StringComparison.Ordinal)) return "guest";
        if (name.Contains("guest", StringComparison.Ordinal)) return "Guest";
        if (name.StartsWith("admin", StringComparison.Ordinal)) return "admin";
        for (int start = 0; start < name.Length; start++)
        {
            for (int end = start + 1; end <= name.Length; end++)
            {
                if (bans.ContainsKey(name[start..end])) return name[start..end];
            }
        }
        return null;
    }

    /// <summary>
    /// The text with every banned word, in any case, replaced by as many asterisks. Those that stand as false are
    /// banned only from names, for who bears one would pass for somebody who runs the game.
    /// </summary>
    public static string BadText(string text, DictionaryReader bans)
    {
        text = text.Composed();
        string lower = text.ToLowerInvariant();
        for (int start = 0; start < text.Length; start++)
        {
            for (int end = start + 1; end <= text.Length; end++)
            {
                string word = lower[start..end];
                if (!bans.ContainsKey(word) || bans.Value(word, null) is false) continue;
                text = text.Replace(word, new string('*', word.Length), StringComparison.OrdinalIgnoreCase);
                lower = text.ToLowerInvariant();
            }
        }
        return text;
    }

    /// <summary>What rankings show of a player: level, open stage, name and what is worn.</summary>
    public static ListObject UserToRankerInfo(DictionaryReader user)
    {
        var worn = new ListObject();
        worn.AddRange(user.List("장착").ToArray());
        return [user.Int("LV", 0), user.Dictionary("스테이지").String("오픈", ""), user.String("Nickname", ""), worn];
    }

    /// <summary>Signs without a width, and the blanks that count as letters or symbols.</summary>
    private static bool IsUnseen(Rune sign) =>
        sign.Value is 0x115F or 0x1160 or 0x2800 or 0x3164 or 0xFFA0
        || Rune.GetUnicodeCategory(sign) is UnicodeCategory.Control
            or UnicodeCategory.Format or UnicodeCategory.NonSpacingMark
            or UnicodeCategory.EnclosingMark or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator;
}
