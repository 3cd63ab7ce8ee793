using Engine;

namespace Brix.UI;

/// <summary>
/// The list of artifacts, which also tries to raise all of them at once, and sells what is left over.
/// </summary>
public sealed class InventoryArtifacts : Inventory
{
    /// <summary>The door of the popup that lists what went up.</summary>
    public string success { get; set; } = "ArtifactsRaised";

    public SceneEvent<bool> onEnableLevelUp { get; } = new();
    public SceneEvent<bool> onEnableSell { get; } = new();
    public SceneEvent onSuccessLevelUp { get; } = new();
    public SceneEvent onFailedLevelUp { get; } = new();

    public override void UpdatedItems(object? list)
    {
        base.UpdatedItems(list);
        onEnableLevelUp.Raise(WithCopies(highest: false).Count > 0);
        onEnableSell.Raise(WithCopies(highest: true).Count > 0);
    }

    public void BatchLevelUp()
    {
        ListObject tried = WithCopies(highest: false);
        ListReader raised = default;
        Press.Send("ArtifactsLevelUpAll", tried, result => raised = result.Return as ListObject);
        if (raised.Count == 0)
        {
            onFailedLevelUp.Raise();
            return;
        }
        Doors.Get<ArtifactsSuccessAll>(success).Show(raised, failed: tried.Count - raised.Count);
        onSuccessLevelUp.Raise();
        Player.Character?.UpdateAbilities();
    }

    public void BatchSell() => Press.Send("ArtifactsSellAll", WithCopies(highest: true));

    protected override void OnDisabled()
    {
        base.OnDisabled();
        if (Doors.IsOpen(success)) Doors.Close(success);
    }

    /// <summary>
    /// The places of the artifacts of which there are copies, either at the highest level or below it.
    /// </summary>
    private ListObject WithCopies(bool highest)
    {
        ListObject indexes = [];
        ListReader entries = Entries;
        for (int i = 0; i < entries.Count; i++)
            if (entries.List(i).Long(0) > 0 && entries.List(i).Int(1) >= Artifacts.MaxLevel == highest)
                indexes.Add((long)i);
        return indexes;
    }
}
