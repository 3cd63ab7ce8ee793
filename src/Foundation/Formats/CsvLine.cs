namespace Brix;

/// <summary>One line of CSV, cell by cell. Commas inside quotes do not end a cell.</summary>
public ref struct CsvLine
{
    private readonly ReadOnlySpan<char> text;
    private readonly int end;
    private int next;

    /// <summary>The line at a range of a text, without the white space around it.</summary>
    public CsvLine(ReadOnlySpan<char> text, Range range)
    {
        (int start, int length) = range.GetOffsetAndLength(text.Length);
        ReadOnlySpan<char> line = text.Slice(start, length);
        this.text = text;
        next = start + length - line.TrimStart().Length;
        end = next + line.Trim().Length;
        if (next == end) next = end + 1;
    }

    /// <summary>Where the cell begins in the text.</summary>
    public int Start { get; private set; }

    /// <summary>The cell as it is written, quotes included. What stands outside them is dropped, unless the cell ends the line.</summary>
    public ReadOnlySpan<char> Cell { get; private set; }

    public bool IsQuoted => Cell is ['"', ..];

    /// <summary>Moves to the next cell; false after the last.</summary>
    public bool Next()
    {
        if (next > end) return false;
        Start = next;
        int firstQuote = -1, lastQuote = -1;
        bool inside = false;
        for (int at = next; ; at++)
        {
            ReadOnlySpan<char> rest = text[at..end];
            int found = inside ? rest.IndexOf('"') : rest.IndexOfAny(',', '"');
            if (found < 0)
            {
                Cell = text[Start..end];
                next = end + 1;
                return true;
            }

            at += found;
            if (text[at] == ',')
            {
                Cell = firstQuote < 0 ? text[Start..at] : text[firstQuote..(lastQuote + 1)];
                next = at + 1;
                return true;
            }
            if (firstQuote < 0) firstQuote = at;
            // A doubled quote inside quotes is one of the text's own.
            if (inside && at + 1 < end && text[at + 1] == '"') at++;
            else inside = !inside;
            lastQuote = at;
        }
    }
}
