using Engine;
using static Brix.Server.BlackboardNet;

namespace Brix.UI;

/// <summary>A gift of each day: once for free, and once more for an advert.</summary>
public sealed class ShopItem : Component
{
    public UserMask Mask { get; set; }
    public UserMask AdsMask { get; set; }
    public required WatchAds Watch { get; init; }

    /// <summary>The three looks: an advert gives it, it is free, both were taken today.</summary>
    public SceneEvent AdsAction { get; } = new();

    public SceneEvent ShopAction { get; } = new();
    public SceneEvent ShopPurchaseAction { get; } = new();

    public void Shop() => (GetAds(Mask) ? ShopAction : GetAds(AdsMask) ? AdsAction : ShopPurchaseAction).Raise();

    /// <summary>Whether the gift behind a flag is still to be had.</summary>
    public static bool GetAds(UserMask mask) => (Player.User.Dictionary("기록").UInt("마스크", 0) & (uint)mask) == 0;

    public void OnClick()
    {
        if (GetAds(Mask)) OnItemReward();
        else if (GetAds(AdsMask)) Watch.Watch();
    }

    public void OnItemReward()
    {
        UserMask flag = !GetAds(Mask) && GetAds(AdsMask) ? AdsMask : Mask;
        Press.Send("ShopPurchasesFree", (uint)flag, _ => Refresh(null));
    }

    protected override void OnEnabled()
    {
        // In a wide window the shop may stand open through midnight.
        DataUpdateEvent.Add(Refresh, "User", "기록", "마스크");
        Shop();
    }

    protected override void OnDisabled() => DataUpdateEvent.Remove(Refresh, "User", "기록", "마스크");

    private void Refresh(object? mask)
    {
        if (Alive) Shop();
    }
}
