using Engine;

namespace Brix;

/// <summary>A screen on which one item at a time is selected.</summary>
public interface IItemSelection
{
    /// <summary>The id as eight hexadecimal digits.</summary>
    string SelectItemID { get; }
    SceneEvent<string> onSelectedItem { get; }
}

/// <summary>A mark on the equipment screen that is seen while no item is selected.</summary>
public sealed class NotifyRedItemDisassembly : Component
{
    private const string None = "00000000";

    private bool started;

    /// <summary>The screen that the mark lies in, unless another is given.</summary>
    public IItemSelection? equipment { get => field ??= Object.GetUp<IItemSelection>(inactive: true); set; }

    protected override void OnStarted()
    {
        started = true;
        OnEnabled();
    }

    protected override void OnEnabled()
    {
        if (!started || equipment is null) return;
        Show(equipment.SelectItemID);
        equipment.onSelectedItem.Add(Show);
    }

    protected override void OnDisabled() => equipment?.onSelectedItem.Remove(Show);

    private void Show(string id) => Object.Get<Image>()!.Enabled = equipment!.SelectItemID == None;
}
