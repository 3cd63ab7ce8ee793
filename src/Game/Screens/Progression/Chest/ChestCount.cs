using Brix.Server;
using Engine;

namespace Brix.UI;

/// <summary>Tells below the side button how many chests wait to be opened.</summary>
internal sealed class ChestCount : Component
{
    public required SceneObject Caption { get; init; }

    private PathWatch Watch => field ??= new(Show);

    protected override void OnEnabled()
    {
        Watch.AddBelow("User", "보물상자");
        Show(null);
    }

    protected override void OnDisabled() => Watch.Clear();

    private void Show(object? update)
    {
        long chests = Player.User.Long("보물상자");
        if (chests > 0) Caption.Saying("String/화면/메뉴/상자_수", Numbers.Short(chests));
        else Caption.Saying("String/화면/메뉴/상자");
    }
}
