using Engine;

namespace Brix.UI;

/// <summary>What all kinds of shop rows read of the player's purchases, and how they word it.</summary>
internal static class Purchases
{
    private static DictionaryReader Records => Player.User.Dictionary("결제기록");

    public static bool Ever(string id) => Records.ContainsKey(id);

    /// <summary>How often a row was bought in its period.</summary>
    public static int Count(string id) => Records.List(id).Int(0);

    public static string Limit(string period, int left, int allowed) =>
        period.Length > 0 ? Words.Of("구매제한/" + period, Math.Max(0, left), allowed) : "";

    /// <summary>How many times its price a product is worth; nothing for 0.</summary>
    public static void ShowGain(SceneObject mark, Label label, long gain)
    {
        mark.Active = gain > 0;
        if (gain > 0) label.Text = $"X{gain}";
    }
}
