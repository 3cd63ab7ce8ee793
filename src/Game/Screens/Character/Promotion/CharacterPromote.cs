using Brix.Core;
using Engine;

namespace Brix;

/// <summary>The ladder of promotions. The step whose reward the hero is already has no row.</summary>
public sealed class CharacterPromote : Component
{
    private static readonly string[] progress = ["User", "승급진행"];

    /// <summary>The first row, and the blueprint of the others.</summary>
    public required PromoteItem item { get; init; }
    public PromoteItem[] Items { get; private set; } = [];

    /// <summary>The number of the first step that is listed.</summary>
    public int FirstID { get; private set; } = -1;
    public SceneEvent onDisable { get; } = new();

    public void SetPromote()
    {
        long reached = Player.User.Long("승급진행");
        foreach (PromoteItem row in Items) row.SetPromote(reached == 0 ? FirstID : reached);
    }

    protected override void OnCreated()
    {
        DictionaryReader table = BlackboardQ5.Cache.Table("Promotion");
        int[] steps =
        [
            .. Enumerable.Range(0, table.Count)
                .Where(step => table.Dictionary($"{step}").String("보상", "") != Player.CharacterID),
        ];
        FirstID = steps[0];
        Items = item.InstantiateSceneObjects(steps.Length, [.. steps.Select(step => $"{step}")]);
        foreach (PromoteItem row in Items) row.SetData(table.Dictionary(row.Object.Name));
    }

    protected override void OnEnabled()
    {
        SetPromote();
        // In a wide window the page stays open through the fight.
        DataUpdateEvent.Add(OnProgress, progress);
    }

    protected override void OnDisabled()
    {
        DataUpdateEvent.Remove(OnProgress, progress);
        onDisable.Raise();
    }

    private void OnProgress(object? update) => SetPromote();
}
