using System.Buffers;
using System.Globalization;

namespace Brix;

public static partial class Json
{
    /// <summary>
    /// Reads JSON text into the data tree. Lenient: separators are optional, an unknown word ends the list or
    /// dictionary around it, and such a broken one reads as null while reading goes on behind it.
    /// </summary>
    public ref partial struct Parser
    {
        private readonly ReadOnlySpan<char> json;
        private readonly TextOrigin origin;
        private int at;
        private int depth;
        /// <summary>
        /// Made at the first escape and reused by later strings, so a span from ReadString must be
        /// copied before the next one is read.
        /// </summary>
        private ArrayBufferWriter<char>? unescaped;

        private Parser(ReadOnlySpan<char> json, TextOrigin origin)
        {
            this.json = json;
            this.origin = origin;
        }

        /// <summary>Reads one value from the start of the text and ignores what follows it.</summary>
        public static object? Parse(ReadOnlySpan<char> json, TextOrigin origin = TextOrigin.Outside)
        {
            var parser = new Parser(json, origin);
            // NextToken throws on blank text, so this check comes first and gives null instead.
            return parser.SkipSpace() ? parser.ReadValue(parser.NextToken()) : null;
        }

        private object? ReadValue(TOKEN token) => token switch
        {
            TOKEN.STRING => ReadText(),
            TOKEN.NUMBER => ReadNumber(),
            TOKEN.CURLY_OPEN => ReadDictionary(),
            TOKEN.SQUARED_OPEN => ReadList(),
            TOKEN.TRUE => Boxed.True,
            TOKEN.FALSE => Boxed.False,
            _ => null,
        };

        /// <summary>
        /// An unknown word in place of a value reads as null and the dictionary goes on, as in
        /// {"a": foo}; in place of a key it ends the dictionary.
        /// </summary>
        private DictionaryObject? ReadDictionary()
        {
            Enter();
            var entries = new Dictionary<string, object?>();
            while (true)
            {
                switch (NextToken())
                {
                    case TOKEN.COMMA: continue;
                    case TOKEN.NONE: return Leave<DictionaryObject>(null);
                    case TOKEN.CURLY_CLOSE: return Leave(DictionaryObject.Over(entries));
                }

                string key = ReadKey();
                if (NextToken() != TOKEN.COLON) return Leave<DictionaryObject>(null);
                at++;
                object? value = ReadValue(NextToken());
                // The value of a comment key is read all the same, to move past it, and then
                // dropped. A repeated key keeps its last value.
                if (EnableKey(key)) entries[key] = value;
            }
        }

        private ListObject? ReadList()
        {
            Enter();
            var elements = new List<object?>();
            while (true)
            {
                switch (NextToken())
                {
                    case TOKEN.COMMA: continue;
                    // The caller reads on from here: in [[1, foo, 2], 3] the inner list becomes
                    // null, the outer one takes 2 and closes at the first bracket, giving [null,
                    // 2].
                    case TOKEN.NONE: return Leave<ListObject>(null);
                    case TOKEN.SQUARED_CLOSE: return Leave(ListObject.Over(elements));
                    case TOKEN.COLON:
                        // Nothing else would take it, and the list would never end.
                        at++;
                        // [1:2] reads as 1, null, 2.
                        elements.Add(null);
                        continue;
                    case var token: elements.Add(ReadValue(token)); continue;
                }
            }
        }

        private void Enter()
        {
            // Each level is a nested call, so the limit keeps deep text from overflowing the
            // stack, which no caller could catch. Level 128 passes, 129 throws.
            if (++depth > FormatLimits.Depth) throw Error(at, $"nested deeper than {FormatLimits.Depth} levels.");
            at++;
        }

        private T? Leave<T>(T? node)
        {
            depth--;
            return node;
        }

        private object ReadNumber() => Core.Utility.ParseNumber(ReadWord());

        private string ReadKey()
        {
            // NextToken has already taken a word such as true, so {true gets here at the end of
            // the text, where ReadString would slice beyond it.
            if (at >= json.Length) throw Ended();
            return KeyCache.Get(ReadString());
        }

        private object? ReadText()
        {
            int start = at;
            ReadOnlySpan<char> text = ReadString();
            // A lone $ has nothing after it and stays plain text.
            if (text is not ['$', _, ..]) return text.ToString();
            try
            {
                return JsonExtention.ToJsonExtention(text.ToString(), origin);
            }
            catch (Exception e)
            {
                throw Error(start, e.Message, e);
            }
        }

        /// <summary>Takes the opening quote, the text and its closing quote; the end of the text ends it too.</summary>
        private ReadOnlySpan<char> ReadString()
        {
            int start = ++at;
            ReadOnlySpan<char> rest = json[start..];
            int end = rest.IndexOfAny('"', '\\');
            if (end >= 0 && rest[end] == '\\') return ReadEscaped();
            if (end < 0) end = rest.Length;
            // Without a closing quote the sum is one too far: "ab has length 3 and gives 1 + 2 + 1
            // = 4.
            at = Math.Min(start + end + 1, json.Length);
            return rest[..end];
        }

        private ReadOnlySpan<char> ReadEscaped()
        {
            ArrayBufferWriter<char> text = unescaped ??= new();
            text.ResetWrittenCount();
            while (at < json.Length)
            {
                ReadOnlySpan<char> rest = json[at..];
                int plain = rest.IndexOfAny('"', '\\');
                if (plain < 0) plain = rest.Length;
                text.Write(rest[..plain]);
                at = Math.Min(at + plain + 1, json.Length);
                if (plain == rest.Length || rest[plain] == '"' || at == json.Length) break;
                // An unknown escape yields null and loses both its characters.
                char? meant = json[at++] switch
                {
                    var same and ('"' or '\\' or '/') => same,
                    'b' => '\b',
                    'f' => '\f',
                    'n' => '\n',
                    'r' => '\r',
                    't' => '\t',
                    'u' => ReadCodeUnit(),
                    _ => null,
                };
                if (meant is { } unit) text.Write([unit]);
            }
            return text.WrittenSpan;
        }

        /// <summary>
        /// Reads one UTF-16 unit; at stands behind the u, so at - 2 is the backslash. A surrogate
        /// pair comes as two escapes and joins in the buffer.
        /// </summary>
        private char ReadCodeUnit()
        {
            if (json.Length - at < 4) throw Error(at - 2, "the text ends inside a \\u escape.");
            if (!ushort.TryParse(
                json.Slice(at, 4), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out ushort unit))
                throw Error(at - 2, "a \\u escape needs four hexadecimal digits.");
            at += 4;
            return (char)unit;
        }

        private readonly DataFormatException Ended() =>
            Error(json.Length, "the text ends inside a list or dictionary.");

        /// <summary>
        /// Positions count from the start of the span given to Parse, not from that of a text it
        /// was cut from.
        /// </summary>
        private readonly DataFormatException Error(int position, string what, Exception? inner = null) =>
            DataFormatException.InText("JSON", json, position, what, inner);
    }
}
