using Engine;

namespace Brix;

/// <summary>Goods or an item with a count, for lists that take their cells from a pool.</summary>
public sealed class Item : BrixObject, IItem
{
    public bool tooltip { get; set; } = true;
    public Image? frame { get; set; }
    public required Image icon { get; init; }
    public Label? text { get; set; }
    public Label? grade { get; set; }

    public bool Tooltip => tooltip;
    public Sprite? Icon
    {
        get => icon.Sprite;
        set
        {
            icon.Sprite = value;
            icon.Enabled = value is not null;
        }
    }

    private TooltipBinding Binding => field ??= new(this);

    public void Initialize(string name, NumberUnit num, NumberUnit max = default)
    {
        Object.Name = name;
        ItemLook.Of(name).Show(frame, icon, grade);
        text?.Number(num, max);
        Object.Active = true;
        Binding.Renew(name);
    }

    public void SetText(string text) => this.text?.Text = text;
    public void SetGrade(string text) => grade?.Text = text;

    public Action TooltipAction(string[]? tooltip) => Binding.Keep(tooltip);

    protected override void OnStarted()
    {
        base.OnStarted();
        Binding.Start();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Binding.Resume();
    }

    protected override void OnDisabled()
    {
        Binding.Release();
        base.OnDisabled();
    }
}
