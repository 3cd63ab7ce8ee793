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
        (next, int length) = range.GetOffsetAndLength(text.Length);
        end = next + length;
        while (next < end && char.IsWhiteSpace(text[next])) next++;
        while (next < end && char.IsWhiteSpace(text[end - 1])) end--;
        if (next == end) next++;
        this.text = text;
    }

    /// <summary>Where the cell begins in the text.</summary>
    public int Start { readonly get; private set; }

    /// <summary>
    /// The cell as it is written, quotes included. What stands outside them is dropped, unless the cell ends the line.
    /// </summary>
    public ReadOnlySpan<char> Cell { readonly get; private set; }

    public readonly bool IsQuoted => Cell is ['"', ..];

    /// <summary>Moves to the next cell; false after the last.</summary>
    public bool Next()
    {
        if (next > end) return false;
        Start = next;
        int firstQuote = -1, lastQuote = -1;
        bool inside = false;
        // PERF: cells are short, so stepping beats searching.
        for (int at = next; at < end; at++)
        {
            if (text[at] == '"')
            {
                if (firstQuote < 0) firstQuote = at;
                lastQuote = at;
                inside = !inside; // a doubled quote inside quotes turns it twice
            }
            else if (text[at] == ',' && !inside)
            {
                Cell = firstQuote < 0 ? text[Start..at] : text[firstQuote..(lastQuote + 1)];
                next = at + 1;
                return true;
            }
        }
        Cell = text[Start..end];
        next = end + 1;
        return true;
    }
}
