namespace Brix;

/// <summary>
/// Data that a reader cannot make sense of: what is wrong and where. Text has a line and a column, both from 1;
/// binary data has an offset in bytes.
/// </summary>
public sealed class DataFormatException : FormatException
{
    private DataFormatException(string message, Exception? inner) : base(message, inner) { }

    public int Line { get; private init; }
    public int Column { get; private init; }
    public long Offset { get; private init; }

    /// <summary>An error at one character of a text.</summary>
    public static DataFormatException InText(
        string format, ReadOnlySpan<char> text, int position, string what, Exception? inner = null)
    {
        position = Math.Min(position, text.Length);
        ReadOnlySpan<char> before = text[..position];
        int line = before.Count('\n') + 1, column = position - before.LastIndexOf('\n');
        return new($"{format}, line {line}, column {column}: {what}", inner)
        {
            Line = line,
            Column = column,
            Offset = position,
        };
    }

    /// <summary>An error at one byte of binary data.</summary>
    public static DataFormatException InBytes(string format, long offset, string what, Exception? inner = null) =>
        new($"{format}, byte {offset}: {what}", inner) { Offset = offset };

    /// <summary>The same error with the name of the file it was found in.</summary>
    public DataFormatException In(string file) =>
        new($"{file}: {Message}", this) { Line = Line, Column = Column, Offset = Offset };
}
