/*
 * Fills a cell's frame, picture, grade and count from one name, and keeps a click that explains
 * it. Initialize draws the look through ItemLook, then gives the name to the TooltipBinding, which
 * start, enable and disable also drive. Between these calls the object's own name carries the
 * item.
 */
using Engine;

namespace Brix;

/// <summary>Goods or an item with a count, at a place of its own in a screen.</summary>
public sealed class ItemFixed : Component, IItem
{
    public bool tooltip { get; set; } = true;
    public Image? frame { get; set; }
    public Image? icon { get; set; }
    public Label? text { get; set; }
    public Label? grade { get; set; }

    /// <summary>Written by the screen, never by the widget.</summary>
    public Label? price { get; set; }

    public bool Tooltip => tooltip;
    public Sprite? Frame { get => frame?.Sprite; set => frame?.Sprite = value; }

    public Sprite? Icon
    {
        get => icon?.Sprite;
        set
        {
            if (icon is not null)
            {
                icon.Sprite = value;
                icon.Enabled = value is not null;
            }
        }
    }

    private TooltipBinding Binding => field ??= new(this);

    public void Initialize(string name, NumberUnit num, NumberUnit max = default)
    {
        SetIconAndFrame(name);
        text?.Number(num, max);
        // Must precede Renew: MakeTooltip binds nothing while the object is inactive in the
        // hierarchy.
        Object.Active = true;
        Binding.Renew(name);
    }

    public void SetIconAndFrame(string name)
    {
        // Without an icon the object keeps its old name, which Resume and a click look up.
        if (icon is null) return;
        Object.Name = name;
        ItemLook.Of(name).Show(frame, icon, grade);
    }

    public void SetText(string text) => this.text?.Text = text;
    public void SetGrade(string text) => grade?.Text = text;

    /// <summary>
    /// Null drops the kept texts; the returned action equals the one added earlier, so
    /// ReleaseTooltip can remove it.
    /// </summary>
    public Action TooltipAction(string[]? tooltip) => Binding.Keep(tooltip);

    protected override void OnStarted() => Binding.Start();

    protected override void OnEnabled() => Binding.Resume();

    protected override void OnDisabled() => Binding.Release();
}
