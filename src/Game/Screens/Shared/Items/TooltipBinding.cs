namespace Brix;

/// <summary>Keeps a tooltip on the click of a widget, from the widget's start and for as long as it is shown.</summary>
internal sealed class TooltipBinding(IItem item)
{
    private string[]? desc;
    private bool started;

    /// <summary>Keeps title and explanation, or none, and gives what opens them.</summary>
    public Action Keep(string[]? texts)
    {
        desc = texts;
        return SpawnTooltip;
    }

    /// <summary>The widget shows something else now.</summary>
    public void Renew(string name)
    {
        Release();
        ItemTooltip.MakeTooltip(name, item);
    }

    public void Start()
    {
        started = true;
        if (desc is null) Resume();
    }

    public void Resume()
    {
        if (started) ItemTooltip.MakeTooltip(item.Object.Name, item);
    }

    public void Release() => ItemTooltip.ReleaseTooltip(item);

    private void SpawnTooltip() => ItemTooltip.Open(item);
}
