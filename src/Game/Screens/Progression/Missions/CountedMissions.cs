using Brix.Core;
using Engine;

namespace Brix;

/// <summary>A row for each mission of a table, and a button that is live while one of them can be claimed.</summary>
public abstract class CountedMissions<TRow> : Component where TRow : CountedMission
{
    public required TRow Template { get; init; }
    public TRow[] Items { get; private set; } = [];
    public required Button AllAcceptBtn { get; init; }

    /// <summary>Makes the rows if they aren't there yet, and refreshes them all.</summary>
    public void OnInit()
    {
        DictionaryReader table = Tables.Of(Template.Table);
        if (Items.Length == 0)
        {
            Items = Template.InstantiateSceneObjects(table.Count);
            foreach (TRow row in Items) row.onUpdated.Bind(UpdateAll);
        }
        foreach ((TRow row, object? entry) in Items.Zip(table.Values)) row.SetData(entry as DictionaryObject);
        UpdateAll();
    }

    public abstract void OnAllAppectBtn();

    private void UpdateAll() => AllAcceptBtn.Interactable = Items.Any(row => row.Claimable);
}
