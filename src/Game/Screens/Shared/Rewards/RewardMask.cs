namespace Brix;

/// <summary>The masks in which each reward that was taken has its bit.</summary>
internal static class RewardMask
{
    public static bool Has(uint mask, int reward) => (mask & 1u << reward) != 0;

    /// <summary>
    /// Whether a pass still owes a reward: in its free column, or in the golden one if that was bought.
    /// </summary>
    /// <param name="slot">Which of the masks that are kept under the pass's name.</param>
    public static bool IsOwed(string pass, int slot, int reward, bool bought) =>
        !Has(Of("일반패스", pass, slot), reward) || bought && !Has(Of("골든패스", pass, slot), reward);

    private static uint Of(string column, string pass, int slot) =>
        Player.User.Dictionary(column).List(pass).UInt(slot);
}
