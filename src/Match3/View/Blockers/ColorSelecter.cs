using Engine;
using MapDesign;

namespace Brix.Match3;

/// <summary>Raises one event for each colour.</summary>
public class ColorSelecter : Component
{
    public readonly record struct ColorEvent(int color, SceneEvent onSelect);

    public ColorEvent[] colorEvents { get; set; } = [];

    public void SelectColor(int color) => Array.Find(colorEvents, entry => entry.color == color).onSelect?.Raise();
}

/// <summary>Selects the colour that counts down the blocker it is handed out for.</summary>
public sealed class ColorSelecterCounter : ColorSelecter
{
    public ColorSelecter colorSelecter => field ??= Object.Get<ColorSelecter>()!;

    protected override void OnCreated() => this.View().onInitialized.Bind(() =>
        colorSelecter.SelectColor(
            Blackboard.Current!.Tile.GetProperty<Tile.PropertyCounter>(Tile.Property.Name.Counter).color));
}
