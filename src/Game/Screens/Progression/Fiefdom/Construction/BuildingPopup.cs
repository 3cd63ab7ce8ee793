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

    /// <summary>Marks a building's row.</summary>
    public void PointOut(string building)
    {
        foreach (BuildingArchitectureItem row in Items)
        {
            row.Rim!.Active = row.Object.Name == building;
            if (!row.Rim.Active) continue;
            row.Object.GetUp<ScrollView>()!.Reveal(row.Object.Rect!);
            Swell.Play(row.IconSer.Object);
        }
    }

    public void UpdateBuilding(object? value) => OnBuilding();

    protected override void OnCreated() =>
        Items = Template.InstantiateSceneObjects(Estate.Table.Count, [.. Estate.Table.Keys]);

    protected override void OnEnabled()
    {
        DataUpdateEvent.Add(UpdateBuilding, records);
        OnBuilding();
    }

    protected override void OnDisabled()
    {
        DataUpdateEvent.Remove(UpdateBuilding, records);
        foreach (BuildingArchitectureItem row in Items) row.Rim!.Active = false;
    }
}
