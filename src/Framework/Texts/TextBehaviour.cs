using Engine;

namespace Brix;

/// <summary>A label that cuts a text too long for its place and ends it with three points.</summary>
public sealed class TextBehaviour : Label, ILayout
{
    private const string Points = "...";

    private string? fitted;
    private Brix.Rect room;

    [Flags]
    public enum Option { Ellipsis = 1, Resize = 2 }

    public Option option { get; set; }

    /// <summary>Runs once, when the text has found its place.</summary>
    public Action? onPopulateMeshComplate { get; set; }

    void ILayout.Settled()
    {
        if (!option.HasFlag(Option.Ellipsis) || Text == fitted && Area == room) return;
        int shown = FindShown();
        if (shown < Text.Length) Text = Text[..shown] + Points;
        fitted = Text;
        room = Area;
        Action? done = onPopulateMeshComplate;
        onPopulateMeshComplate = null;
        done?.Invoke();
    }

    /// <summary>How many characters stand inside the rectangle.</summary>
    private int FindShown()
    {
        if (FullWidth <= room.Width && room == Area) return Text.Length;
        foreach (TextLine line in Layout.Lines)
        {
            bool below = line.Top > 0 && line.Top + line.Height > Area.Height;
            for (int i = line.First; i < line.End; i++)
            {
                PlacedGlyph letter = Layout.Glyphs[i];
                if (below || letter.At.X - line.Left + letter.Glyph.Advance * letter.Size > Area.Width + .01f)
                    return letter.Index;
            }
        }
        return Text.Length;
    }
}
