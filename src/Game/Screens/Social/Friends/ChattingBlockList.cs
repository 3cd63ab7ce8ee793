/*
 * Draws a row from the pool for each usable entry on enabling and releases them all on disabling,
 * so a block made in between shows only after that.
 */
using Engine;

namespace Brix.Q5;

/// <summary>Lists the blocked players as they are each time it is shown.</summary>
public sealed class ChattingBlockList : Component
{
    private const int MadeAhead = 5;

    private SceneObjectPool ItemPool = null!;

    public required BlockItem item { get; init; }

    protected override void OnCreated() => ItemPool = new(item, MadeAhead);

    protected override void OnEnabled()
    {
        // Entries that are empty or no list get no row.
        foreach ((string id, object? value) in Chattings.Block)
            if (value is ListObject { Count: > 0 } entry) ((BlockItem)ItemPool.New()).Fill(id, entry);
    }

    protected override void OnDisabled() => ItemPool.ReleaseAll();
}
