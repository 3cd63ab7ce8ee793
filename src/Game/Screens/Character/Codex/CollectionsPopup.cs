using Brix.Server;
using Engine;

namespace Brix;

/// <summary>
/// The codex: collections of weapons, shields, cloaks, and of skills and partners together. Whoever comes when one can
/// rise finds it in sight.
/// </summary>
public sealed class CollectionsPopup : Component
{
    public required SubCollections[] Subs { get; init; }

    /// <summary>One for each of <see cref="Subs"/>.</summary>
    public required Toggle[] Tabs { get; init; }

    /// <summary>The first collection that can rise.</summary>
    public static string? Rising => Tables.Of("Collections").Keys.FirstOrDefault(key =>
        CollectionRules.CanRise(Player.User, key, Tables.Of("Collections").Dictionary(key)));

    private PathWatch Watch => field ??= new(UpdateCollections);

    /// <summary>Where a collection is listed. Partners stand behind the skills' tab.</summary>
    public static int TabOf(string key) =>
        Math.Min(NotifyCollections.GroupOf(key), (int)BlackboardNet.Collection.Skill);

    public void UpdateCollections(object? value)
    {
        for (int group = 0; group < Subs.Length; group++)
            if (Subs[group].Object.Active) Subs[group].SetData(group, "");
    }

    protected override void OnStarted()
    {
        foreach (string key in Tables.Of("Collections").Keys)
            Subs[TabOf(key)].SetAdd(NotifyCollections.GroupOf(key), key);
        ShowRising();
    }

    /// <summary>Hears the levels of the collections, and those of their members.</summary>
    protected override void OnEnabled()
    {
        Watch.AddBelow("User", "도감", "인벤토리", "스킬", "동료정보");
        ShowRising();
    }

    protected override void OnDisabled() => Watch.Clear();

    private void ShowRising()
    {
        if (Rising is not { } key) return;
        Tabs[TabOf(key)].IsOn = true;
        Subs[TabOf(key)].items.Find(row => row.CollectionKey == key)?.Revealed();
    }
}
