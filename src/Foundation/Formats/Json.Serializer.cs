using System.Collections;
using System.Text;

namespace Brix;

public static partial class Json
{
    /// <summary>Appends one complete JSON value to the builder.</summary>
    public delegate void Writer(StringBuilder builder, object value);

    /// <summary>Writes values as compact JSON; other value types join by their writer in <see cref="SerializeFuncs"/>.</summary>
    public sealed class Serializer
    {
        private readonly StringBuilder builder = new();

        /// <summary>The writer of each exact value type. Filled at start-up, before anything is read or written.</summary>
        public static Dictionary<Type, Writer> SerializeFuncs { get; } = new()
        {
        };

        public static string Serialize(object? value)
        {
            var serializer = new Serializer();
            serializer.Write(value);
            return serializer.builder.ToString();
        }

        private void Write(object? value)
        {
            switch (value)
            {
                case null: builder.Append("null"); break;
                case var _ when SerializeFuncs.TryGetValue(value.GetType(), out Writer? write): write(builder, value); break;
                case IList list: WriteList(list); break;
                default: WriteString(builder, value.ToString()); break;
            }
        }

        private void WriteList(IList list) => throw new NotImplementedException();

        /// <summary>Appends a text in quotes, escaped.</summary>
        public static void WriteString(StringBuilder builder, ReadOnlySpan<char> text) => throw new NotImplementedException();
    }
}
