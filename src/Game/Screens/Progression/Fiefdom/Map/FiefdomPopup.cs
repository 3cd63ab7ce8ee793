using Engine;

namespace Brix.UI;

/// <summary>
/// The map of the fiefdom: keeps its markers up to date, and shows the sheet of one building at a time.
/// </summary>
public sealed class FiefdomPopup : Component
{
    private static readonly string[] records = Estate.Records.ToCachedKeys();

    public List<FiefdomBuilding> Buildings { get; } = [];

    /// <summary>Opens the construction list.</summary>
    public required Button BuildingBtn { get; init; }

    /// <summary>The same list beside the map, where the window is wide enough for it.</summary>
    public required BuildingPopup List { get; init; }
    public required FiefdomView View { get; init; }

    /// <summary>The building whose sheet is open.</summary>
    public FiefdomBuilding? Chosen { get; private set; }

    /// <summary>Raised when the markers have been refreshed.</summary>
    public SceneEvent onUpdated { get; } = new();

    /// <summary>Raised with the key of the building that is chosen now, or none.</summary>
    public SceneEvent<string?> onChosen { get; } = new();

    public void SetData()
    {
        foreach (FiefdomBuilding building in Buildings) building.SetData();
        onUpdated.Raise();
    }

    public void UpdateBuilding(object? value) => SetData();

    public void Choose(FiefdomBuilding? building)
    {
        if (building != Chosen) onChosen.Raise((Chosen = building)?.fName);
    }

    /// <summary>Opens a building's sheet, where all that waits for the player is taken at once.</summary>
    public void Visit(FiefdomBuilding building)
    {
        Choose(building);
        BaseFiefdomPopup sheet = Object.GetAllBelow<BaseFiefdomPopup>().First(sheet => sheet.Key == building.fName);
        if (Estate.Of(building.fName).IsReady) sheet.Architecture.OnUpdateLvBtn();
        if (sheet is TimedFiefdomPopup { Job: { IsPending: true, IsRunning: false } } works) works.Work();
    }

    /// <summary>Nothing may cover the list beside the map then.</summary>
    public void ShowList()
    {
        if (List.Object.ActiveInHierarchy) Choose(null);
        else Doors.Open(ConstructionDoor.Id);
    }

    /// <summary>Points out a building in the list.</summary>
    public void ShowInList(string building)
    {
        ShowList();
        if (List.Object.ActiveInHierarchy) List.PointOut(building);
        else Doors.Lead(ConstructionDoor.Id, building + "/Construct");
    }

    protected override void OnEnabled()
    {
        DataUpdateEvent.Add(UpdateBuilding, records);
        SetData();
        View.Centre();
    }

    protected override void OnDisabled() => DataUpdateEvent.Remove(UpdateBuilding, records);
}
