/*
 * Takes a player off the block list at a click, but only while the host is reached; otherwise he
 * is told to wait and the row stays.
 */
using Engine;

namespace Brix.Q5;

/// <summary>The row of a blocked player.</summary>
public sealed class BlockItem : ListedUser
{
    public DataReference UnBlockFormat { get; set; }
    public required Label UnBlockText { get; init; }

    public void OnUnBlocking()
    {
        if (!Chattings.ReachesHost()) return;
        Chattings.Instance.SetBlock(UserID, null);
        Release();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        UnBlockText.Text = UnBlockFormat.Get("");
    }
}
