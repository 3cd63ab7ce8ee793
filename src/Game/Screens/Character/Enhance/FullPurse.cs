using Engine;

namespace Brix;

/// <summary>Writes the gold as this page's prices are written, in full, once the top bar has to shorten it.</summary>
internal sealed class FullPurse : Component
{
    /// <summary>Stands in the purse's place as long as that isn't needed.</summary>
    public required SceneObject Hint { get; init; }
    public required SceneObject Purse { get; init; }
    public required Label Amount { get; init; }

    private PathWatch Watch => field ??= new(Write);

    protected override void OnEnabled()
    {
        Watch.Add("User/골드");
        Write();
    }

    protected override void OnDisabled() => Watch.Clear();

    private void Write()
    {
        long gold = Player.User.Long("골드");
        Amount.Text = $"{gold:N0}";
        Purse.Active = ((NumberUnit)gold).Unit > 0;
        Hint.Active = !Purse.Active;
    }
}
