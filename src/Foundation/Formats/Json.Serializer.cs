/*
 * Writes a value as JSON by its type. Serialize makes a Serializer with its own builder and depth,
 * and Write looks for the exact type in SerializeFuncs, then for a list, then for a dictionary
 * with string keys, and at last quotes what ToString gives. Lists and dictionaries call Write
 * again for what they hold. The CSV writer wraps a copy of SerializeFuncs, made once, so a writer
 * added after that reaches JSON but not its cells.
 */
using System.Buffers;
using System.Collections;
using System.Globalization;
using System.Text;

namespace Brix;

public static partial class Json
{
    /// <summary>Appends one complete JSON value to the builder.</summary>
    public delegate void Writer(StringBuilder builder, object value);

    /// <summary>
    /// Writes values as compact JSON; other value types join by their writer in <see cref="SerializeFuncs"/>.
    /// </summary>
    public sealed class Serializer
    {
        /// <summary>
        /// Each character here needs its letter in the switch of WriteString, and ReadEscaped in
        /// the parser must know that letter.
        /// </summary>
        private static readonly SearchValues<char> escaped = SearchValues.Create("\"\\\b\t\n\f\r");

        private readonly StringBuilder builder = new();
        private int depth;

        /// <summary>
        /// The writer of each exact value type. Filled at start-up, before anything is read or written.
        /// </summary>
        public static Dictionary<Type, Writer> SerializeFuncs { get; } = new()
        {
            [typeof(char)] = (b, v) => WriteString(b, [(char)v]),
            [typeof(string)] = (b, v) => WriteString(b, (string)v),
            [typeof(bool)] = (b, v) => b.Append((bool)v ? "true" : "false"),
            [typeof(float)] = (b, v) => WriteReal(b, (float)v, Core.Utility.ToStringForceDot((float)v)),
            [typeof(double)] = (b, v) => WriteReal(b, (double)v, Core.Utility.ToStringForceDot((double)v)),
            [typeof(decimal)] = (b, v) =>
                WriteReal(b, (double)(decimal)v, Core.Utility.ToStringForceDot((double)(decimal)v)),
            [typeof(int)] = WriteWhole<int>,
            [typeof(long)] = WriteWhole<long>,
            [typeof(sbyte)] = WriteWhole<sbyte>,
            [typeof(byte)] = WriteWhole<byte>,
            [typeof(short)] = WriteWhole<short>,
            [typeof(ushort)] = WriteWhole<ushort>,
            [typeof(ulong)] = WriteWhole<ulong>,
        };

        public static string Serialize(object? value)
        {
            var serializer = new Serializer();
            serializer.Write(value);
            return serializer.builder.ToString();
        }

        /// <summary>Appends a text in quotes, with its quotes, backslashes and line ends escaped.</summary>
        public static void WriteString(StringBuilder builder, ReadOnlySpan<char> text)
        {
            builder.Append('"');
            // Each pass writes the plain run, a backslash and one letter, then cuts them off: a"b
            // writes a\" and leaves b for the last Append.
            for (int next; (next = text.IndexOfAny(escaped)) >= 0; text = text[(next + 1)..])
            {
                builder.Append(text[..next]).Append('\\').Append(text[next] switch
                {
                    '\b' => 'b',
                    '\t' => 't',
                    '\n' => 'n',
                    '\f' => 'f',
                    '\r' => 'r',
                    var same => same,
                });
            }
            builder.Append(text).Append('"');
        }

        private void Write(object? value)
        {
            // The table comes first and matches the exact type only. An enum therefore misses the
            // entry of int and, without a writer of its own, is written as its name in quotes.
            if (value is null) builder.Append("null");
            else if (SerializeFuncs.TryGetValue(value.GetType(), out Writer? write)) write(builder, value);
            else if (value is IList list) WriteList(list);
            else if (value is IEnumerable<KeyValuePair<string, object?>> entries) WriteDictionary(entries);
            else WriteString(builder, value.ToString());
        }

        private void WriteList(IList list)
        {
            Enter('[');
            for (int i = 0; i < list.Count; i++)
            {
                if (i > 0) builder.Append(',');
                Write(list[i]);
            }
            Leave(']');
        }

        /// <summary>
        /// Comment keys are written like the others; the parser drops them when it reads the text
        /// back.
        /// </summary>
        private void WriteDictionary(IEnumerable<KeyValuePair<string, object?>> entries)
        {
            Enter('{');
            bool first = true;
            foreach ((string key, object? value) in entries)
            {
                if (!first) builder.Append(',');
                first = false;
                WriteString(builder, key);
                builder.Append(':');
                Write(value);
            }
            Leave('}');
        }

        private void Enter(char bracket)
        {
            // A node that contains itself would recurse until the stack overflows, so the 129th
            // level throws. The parser stops at the same depth.
            if (++depth > FormatLimits.Depth)
                throw new InvalidOperationException(
                    $"JSON is nested at most {FormatLimits.Depth} levels deep. Does a node contain itself?");
            builder.Append(bracket);
        }

        private void Leave(char bracket)
        {
            // Counting down lets siblings share a level: [[],[]] is two deep, not three.
            depth--;
            builder.Append(bracket);
        }

        /// <summary>
        /// The cast unboxes, so T must be the very type the entry is listed under: a boxed int cast
        /// to long throws. The invariant culture keeps the minus sign the one NextToken knows.
        /// </summary>
        private static void WriteWhole<T>(StringBuilder builder, object value) where T : ISpanFormattable =>
            builder.Append(CultureInfo.InvariantCulture, $"{(T)value}");

        // JSON has no word for these: an exponent beyond every double reads back as infinity.
        private static void WriteReal(StringBuilder builder, double value, string text) => builder.Append(
            double.IsFinite(value) ? text : double.IsNaN(value) ? "null" : value > 0 ? "1e999" : "-1e999");
    }
}
