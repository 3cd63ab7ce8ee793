/*
 * Holds the text being edited as one string, with Caret and Anchor as UTF-16 indexes into it; the
 * selection lies between them, in either order. Typing and erasing both end in Insert, which
 * cleans and cuts the new part, has Remember store the state for Undo, and then replaces the
 * selection. Setting Text replaces everything and forgets the undo steps. A composed part stays
 * outside the text, shown over the selection, until Insert or a new Text clears it.
 */
using System.Globalization;
using System.Text;
using Brix;

namespace Engine;

/// <summary>
/// A line or page of text being written: caret, selection, and the syllable still being composed.
/// Knows nothing of pictures.
/// </summary>
public sealed partial class TextEdit
{
    private string text = "";

    /// <summary>
    /// Counted in UTF-16 units; 0 means no limit. Lines and Limit act only on what comes in later,
    /// so set them before Text.
    /// </summary>
    public int Limit { get; set; }
    public bool Lines { get; set; }
    public string Composition { get; private set; } = "";

    /// <summary>The place of the caret, and the other end of the selection.</summary>
    public int Caret { get; private set; }
    public int Anchor { get; private set; }

    public int SelectionStart => Math.Min(Caret, Anchor);
    public int SelectionEnd => Math.Max(Caret, Anchor);
    public bool HasSelection => Caret != Anchor;
    public string Selected => text[SelectionStart..SelectionEnd];

    public string Text
    {
        get => text;
        set
        {
            text = Fit(Clean(value ?? ""), Limit);
            Composition = "";
            Caret = Anchor = text.Length;
            Forget();
        }
    }

    /// <summary>What the player sees: the text with the composed part in its place.</summary>
    public string Shown => Composition.Length == 0 ? text : text[..SelectionStart] + Composition + text[SelectionEnd..];
    public int ShownCaret => Composition.Length == 0 ? Caret : SelectionStart + Composition.Length;

    /// <summary>Takes the part that is being composed; an empty one ends composing without a letter.</summary>
    public void Compose(string part) => Composition = Clean(part);

    public void Insert(string part)
    {
        Composition = "";
        part = Clean(part);
        // The selection is about to go, so its length counts as room: with Limit 10, 10 units of
        // text and 3 selected, 3 fit. Here a room of 0 must mean nothing fits, hence keepNothing.
        if (Limit > 0)
            part = Fit(part, Math.Max(0, Limit - (text.Length - (SelectionEnd - SelectionStart))), keepNothing: true);
        // Must come before the text and caret change, since it stores the old text and reads the
        // selection.
        Remember(part);
        int start = SelectionStart;
        text = text[..start] + part + text[SelectionEnd..];
        Caret = Anchor = start + part.Length;
    }

    public void Erase(bool forward = false, bool word = false)
    {
        // Without a selection, one is stretched over what is to go. At the text's edge it stays
        // empty, and no undo step is kept.
        if (!HasSelection) Anchor = forward ? Next(Caret, word) : Previous(Caret, word);
        Insert("");
    }

    public void Move(int place, bool select)
    {
        Caret = Math.Clamp(place, 0, text.Length);
        if (!select) Anchor = Caret;
    }

    public void Left(bool select, bool word) =>
        Move(HasSelection && !select && !word ? SelectionStart : Previous(Caret, word), select);

    public void Right(bool select, bool word) =>
        Move(HasSelection && !select && !word ? SelectionEnd : Next(Caret, word), select);

    public void SelectAll()
    {
        Anchor = 0;
        Caret = text.Length;
    }

    /// <summary>Selects the word around a place.</summary>
    public void SelectWord(int place)
    {
        int start = Math.Clamp(place, 0, text.Length), end = start;
        while (start > 0 && !char.IsWhiteSpace(text[start - 1])) start--;
        while (end < text.Length && !char.IsWhiteSpace(text[end])) end++;
        Anchor = start;
        Caret = end;
    }

    /// <summary>
    /// By word it skips the rest of the word and then the blanks: in "ab  cd" from 0 to 4. Previous
    /// skips blanks first, so it leads from 4 back to 0.
    /// </summary>
    private int Next(int at, bool word)
    {
        if (at >= text.Length) return text.Length;
        if (!word) return at + StringInfo.GetNextTextElementLength(text, at);
        while (at < text.Length && !char.IsWhiteSpace(text[at])) at++;
        while (at < text.Length && char.IsWhiteSpace(text[at])) at++;
        return at;
    }

    private int Previous(int at, bool word)
    {
        if (word)
        {
            while (at > 0 && char.IsWhiteSpace(text[at - 1])) at--;
            while (at > 0 && !char.IsWhiteSpace(text[at - 1])) at--;
            return at;
        }
        int last = 0;
        // Text elements are measured forwards only, so this walks from the start and keeps the
        // last beginning before the place. A surrogate pair is thus stepped over whole.
        for (int i = 0; i < at; i += StringInfo.GetNextTextElementLength(text, i)) last = i;
        return last;
    }

    /// <summary>Joins loose jamo to syllables and drops what has no place in the text.</summary>
    private string Clean(string part)
    {
        var kept = new StringBuilder(part.Length);
        foreach (char c in part.Replace("\r\n", "\n").Replace('\r', '\n'))
        {
            if (c == '\n' && Lines) kept.Append(c);
            else if (c is '\n' or '\t') kept.Append(' ');
            else if (!char.IsControl(c)) kept.Append(c);
        }
        return kept.ToString().Composed();
    }

    /// <summary>
    /// Cuts between text elements, so the result may be shorter than the limit: "ab" and a
    /// surrogate pair with limit 3 gives "ab".
    /// </summary>
    private static string Fit(string part, int limit, bool keepNothing = false)
    {
        if (part.Length <= limit || limit == 0 && !keepNothing) return part;
        int end = 0;
        while (end < limit)
        {
            int length = StringInfo.GetNextTextElementLength(part, end);
            if (end + length > limit) break;
            end += length;
        }
        return part[..end];
    }
}
