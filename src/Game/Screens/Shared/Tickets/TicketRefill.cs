using Engine;

namespace Brix;

/// <summary>The block that offers an advert for a scroll or a key, with how many of those are left for today.</summary>
internal static class TicketRefill
{
    public const string Picture = "입장권";

    /// <param name="count">The label on the button in the block.</param>
    /// <param name="daily">The key in "Manager" of the adverts that a day brings.</param>
    public static void Show(Label count, bool offered, string ticket, string daily)
    {
        SceneObject button = count.Object.Parent!;
        button.Parent!.Active = offered;
        if (!offered) return;

        long left = Left(ticket);
        button.Get<Button>()!.Interactable = left > 0;
        button.Find(Picture)!.Get<Image>()!.Sprite = SpriteAtlasLoader.GetSprite(ticket);
        count.Text = $"{left}/{Tables.Of("Manager").Long(daily)}";
    }

    public static long Left(string ticket) => Player.User.Long(ticket + "_광고");

    /// <summary>Why a button that takes a ticket is off, by whether the block has one to give.</summary>
    public static string Excuse(Label count, string none, string offered) =>
        count.EnabledInHierarchy && count.Object.Parent!.Get<Button>()!.Interactable ? offered : none;
}
