/*
 * Names the stats by constants whose text is the identifier, and turns such a name into the text
 * that players read. Answers are kept in one dictionary, which must be emptied when the language
 * changes, or the old texts would stay.
 */
namespace Brix;

public static partial class BlackboardQ5
{
    /// <summary>The stats of a creature.</summary>
    public static class Property
    {
        public const string 공격력_기본 = nameof(공격력_기본);
        public const string 생명력_기본 = nameof(생명력_기본);
        public const string 생명력_최대 = nameof(생명력_최대);
        public const string 공격력_추가 = nameof(공격력_추가);
        public const string 생명력_추가 = nameof(생명력_추가);
        public const string 공격력 = nameof(공격력);
        public const string 회복력 = nameof(회복력);
        public const string 생명력 = nameof(생명력);
        public const string 방어력 = nameof(방어력);
        public const string 이동속도 = nameof(이동속도);
        public const string 공격속도 = nameof(공격속도);
        public const string 공격범위 = nameof(공격범위);
        public const string 히트범위 = nameof(히트범위);
        public const string 히트간격 = nameof(히트간격);
        public const string 인터벌 = nameof(인터벌);
        public const string 지속시간 = nameof(지속시간);
        public const string 갯수 = nameof(갯수);
        public const string 감속 = nameof(감속);
        public const string 신뢰 = nameof(신뢰);
        public const string 스킬시간 = nameof(스킬시간);

        /// <summary>
        /// A null is kept too, so a stat without any text is searched for only once.
        /// </summary>
        private static readonly Dictionary<string, string?> displayNames = [];

        /// <summary>What players read for a stat: the text of the first part of its name that has one.</summary>
        public static string? ToDisplayName(string key)
        {
            if (displayNames.TryGetValue(key, out string? known)) return known;
            DictionaryObject texts = Data.Root.Dictionary("String", true).Dictionary("능력치표시", true);
            // For 공격력_기본 the parts are 공격력 and 기본; the second is looked up only if the first has
            // no text.
            return displayNames[key] = key.Split('_').Select(part => texts.String(part, null)).FirstOrDefault(text =>
                text is not null);
        }

        /// <summary>
        /// Runs on a change of language, through the handler that Initialize adds, and from
        /// BlackboardQ5.Reset.
        /// </summary>
        internal static void Reset() => displayNames.Clear();
    }
}
