using Engine;

namespace Brix;

/// <summary>Goods or an item with a count, for lists that take their cells from a pool.</summary>
public sealed class Item : BrixObject, IItem
{
    private string[]? desc;

    public bool tooltip { get; set; } = true;
    public Image? frame { get; set; }
    public Image icon { get; set; } = null!;
    public Label? text { get; set; }
    public Label? grade { get; set; }

    public bool Tooltip => tooltip;
    public Sprite? Icon { get => icon.Sprite; set => (icon.Sprite, icon.Enabled) = (value, value is not null); }

    public void Initialize(string name, NumberUnit num, NumberUnit max = default)
    {
        Object.Name = name;
        ItemLook.Of(name).Show(frame, icon, grade);
        text?.Number(num, max);
        Object.Active = true;
        ItemTooltip.ReleaseTooltip(this);
        ItemTooltip.MakeTooltip(name, this);
    }

    public void SetText(string text) => this.text?.Text = text;
    public void SetGrade(string text) => grade?.Text = text;

    public Action TooltipAction(string[]? tooltip)
    {
        desc = tooltip;
        return SpawnTooltip;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        if (desc is null) ItemTooltip.MakeTooltip(Object.Name, this);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (Started) ItemTooltip.MakeTooltip(Object.Name, this);
    }

    protected override void OnDisabled()
    {
        ItemTooltip.ReleaseTooltip(this);
        base.OnDisabled();
    }

    private void SpawnTooltip() => ItemTooltip.Open(this);
}
