namespace Brix;

public static partial class Json
{
    public ref partial struct Parser
    {
        /// <summary>The characters that end a bare word, besides white space.</summary>
        public const string WORD_BREAK = "{}[],:\"";

        public enum TOKEN
        {
            NONE, CURLY_OPEN, CURLY_CLOSE, SQUARED_OPEN, SQUARED_CLOSE, COLON, COMMA, STRING, NUMBER, TRUE, FALSE, NULL,
        }

        /// <summary>
        /// The kind of what comes next. Closing brackets, commas and words are taken from the text; what opens a value
        /// and the colon stay for their readers.
        /// </summary>
        private TOKEN NextToken()
        {
            if (!SkipSpace()) throw Ended();
            switch (json[at])
            {
                case '"': return TOKEN.STRING;
                case ':': return TOKEN.COLON;
                case '{': return TOKEN.CURLY_OPEN;
                case '[': return TOKEN.SQUARED_OPEN;
                case '-' or (>= '0' and <= '9'): return TOKEN.NUMBER;
                case ',': at++; return TOKEN.COMMA;
                case '}': at++; return TOKEN.CURLY_CLOSE;
                case ']': at++; return TOKEN.SQUARED_CLOSE;
                default:
                    return ReadWord() switch
                    {
                        "true" => TOKEN.TRUE,
                        "false" => TOKEN.FALSE,
                        "null" => TOKEN.NULL,
                        _ => TOKEN.NONE,
                    };
            }
        }

        /// <summary>False when nothing but white space was left.</summary>
        private bool SkipSpace()
        {
            while (at < json.Length)
            {
                if (!char.IsWhiteSpace(json[at])) return true;
                at++;
            }
            return false;
        }

        private ReadOnlySpan<char> ReadWord()
        {
            int start = at;
            while (at < json.Length && !WORD_BREAK.Contains(json[at]) && !char.IsWhiteSpace(json[at])) at++;
            return json[start..at];
        }
    }
}
