using System.Numerics;
using Engine;

namespace Brix.Kit;

/// <summary>
/// A list of any length that has rows only for what is in sight: one that leaves it is switched off and serves the next
/// entry that comes. All rows are equally high.
/// </summary>
public sealed class RowList : Component, ILayout
{
    private readonly List<(int Index, SceneObject Row)> shown = [];
    private readonly Stack<SceneObject> free = new();
    private Action<SceneObject, int> fill = (_, _) => { };

    /// <summary>The blueprint of a row.</summary>
    public required SceneObject Template { get; init; }

    public int Count { get; private set; }

    /// <summary>The rows that exist now, from the top.</summary>
    public IEnumerable<SceneObject> Rows => shown.Select(entry => entry.Row);

    public required ScrollView View { get; init; }
    internal float RowHeight { get; set; }
    internal float Gap { get; set; }

    private RectTransform Content => View.Content!;
    private float Pitch => RowHeight + Gap;

    /// <summary>Shows so many entries, from where the list stands.</summary>
    /// <param name="fill">Writes an entry into a row: now, and whenever one comes into sight.</param>
    public void Show<TRow>(int count, Action<TRow, int> fill) where TRow : class
    {
        Count = count;
        this.fill = (row, index) => fill(row.GetBelow<TRow>(inactive: true)!, index);
        Content.SetSize(1, MathF.Max(0, count * Pitch - Gap));
        Keep(0, count - 1);
        foreach ((int index, SceneObject row) in shown.ToArray()) this.fill(row, index);
    }

    /// <summary>Moves the list so that an entry stands at its top, or as near to it as the end allows.</summary>
    public void ScrollTo(int index)
    {
        float hidden = Content.Rect.Height - Object.Rect!.Rect.Height;
        if (hidden > 0) View.VerticalPosition = 1 - index * Pitch / hidden;
    }

    /// <summary>One row more at each end, so that the keyboard finds a way on.</summary>
    void ILayout.Settled()
    {
        float height = Object.Rect!.Rect.Height;
        float top = Math.Clamp(Content.AnchoredPosition.Y, 0, MathF.Max(0, Content.Rect.Height - height));
        int first = Math.Max(0, (int)(top / Pitch) - 1), last = Math.Min(Count - 1, (int)((top + height) / Pitch) + 1);
        Keep(first, last);
        for (int index = first; index <= last && index < Count; index++)
        {
            int place = index - first;
            if (place >= shown.Count || shown[place].Index != index) Add(place, index);
        }
    }

    private void Keep(int first, int last)
    {
        for (int place = shown.Count - 1; place >= 0; place--)
        {
            (int index, SceneObject row) = shown[place];
            if (index >= first && index <= last) continue;
            shown.RemoveAt(place);
            row.Active = false;
            row.ToFront();
            free.Push(row);
        }
    }

    private void Add(int place, int index)
    {
        SceneObject row = free.Count > 0 ? free.Pop() : Template.Clone(Content.Object);
        RectTransform rect = row.Rect!;
        rect.AnchorMin = new(0, 1);
        rect.AnchorMax = Vector2.One;
        rect.OffsetMin = new(0, -index * Pitch - RowHeight);
        rect.OffsetMax = new(0, -index * Pitch);
        shown.Insert(place, (index, row));
        row.SiblingIndex = place;
        // Filled first: what follows the row's name reads it when the row is switched on.
        fill(row, index);
        row.Active = true;
        LayoutPass.Settle(row);
    }
}
