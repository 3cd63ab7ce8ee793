using Brix.Core;
using Engine;

namespace Brix.UI;

/// <summary>The construction list: one row for each building of the table, named by its key.</summary>
public sealed class BuildingPopup : Component
{
    private static readonly string[] records = Estate.Records.ToCachedKeys();

    public required BuildingArchitectureItem Template { get; init; }
    public BuildingArchitectureItem[] Items { get; private set; } = [];

    public void OnBuilding()
    {
        foreach (BuildingArchitectureItem row in Items) row.SetData(Estate.Of(row.Object.Name).Record, row.Object.Name);
    }

    /// <summary>The building's picture comes forward for a moment.</summary>
    public void PointOut(string building) =>
        Swell.Play(Items.First(row => row.Object.Name == building).IconSer.Object);

    public void UpdateBuilding(object? value) => OnBuilding();

    protected override void OnCreated() =>
        Items = Template.InstantiateSceneObjects(Estate.Table.Count, [.. Estate.Table.Keys]);

    protected override void OnEnabled()
    {
        DataUpdateEvent.Add(UpdateBuilding, records);
        OnBuilding();
    }

    protected override void OnDisabled() => DataUpdateEvent.Remove(UpdateBuilding, records);
}
