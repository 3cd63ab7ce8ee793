/*
 * Measures the label's visible text, adds the margin, keeps to the minimum size and gives the
 * result to the frame and to onUpdatedSize. Setting Text does this at once; text set on the label
 * itself needs a call of UpdateSize.
 */
using System.Numerics;
using Engine;

namespace Brix;

/// <summary>Lets a frame grow with the text in it.</summary>
public sealed class TextMargins : Component
{
    private string lastText = "";

    [Flags]
    public enum Option { None = 0, KeepWidth = 1 }

    /// <summary>The frame.</summary>
    public RectTransform? target { get; set; }
    public Label? textMesh { get; set; }
    public Vector2 marging { get; set; }
    public Vector2 minSize { get; set; }

    /// <summary>Where lines break; 0 is the label's own width.</summary>
    public float maxWidth { get; set; }
    public Option option { get; set; }
    public SceneEvent<Vector2> onUpdatedSize { get; } = new();

    public string Text
    {
        get => textMesh?.Text ?? "";
        set
        {
            textMesh?.Text = value;
            UpdateSize();
        }
    }

    public void UpdateSize()
    {
        // The same text is not measured again, so a changed margin or width takes effect through
        // ResetUpdate.
        if (textMesh is null || textMesh.Text == lastText) return;
        lastText = textMesh.Text;
        // Must come before measuring, as the width decides where lines break.
        if (maxWidth > 0) textMesh.Object.Rect!.SetSize(0, maxWidth);
        Vector2 size = Vector2.Max(textMesh.VisibleSize + marging, minSize);
        if (target is not null)
            target.SizeDelta = option.HasFlag(Option.KeepWidth) ? new(target.Rect.Width, size.Y) : size;
        // Listeners get the measured width even when KeepWidth leaves the frame's own.
        onUpdatedSize.Raise(size);
    }

    public void ResetUpdate()
    {
        lastText = "";
        UpdateSize();
    }
}
