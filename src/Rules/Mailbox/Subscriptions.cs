/*
 * Walks the subscriptions kept in the letterbox, drops those whose last day is over and sends each
 * other one at most one letter per local day.
 */
namespace Brix.Server;

/// <summary>Running subscriptions: each sends a letter on every local day until it ends.</summary>
internal static class Subscriptions
{
    public static void UpdateSubscriptionItem(ISocket socket)
    {
        ListTracer subscriptions = socket.Letterbox.List("구독상품", true);
        long today = socket.LocalTotalDays(socket.Epoch);
        // Goes backwards, so that removing an entry doesn't shift those still to come.
        for (int i = subscriptions.Count - 1; i >= 0; i--)
        {
            DictionaryTracer entry = subscriptions.Dictionary(i, true);
            if (entry.Long("기한", 0) / BlackboardNet.DaySeconds < today)
            {
                subscriptions.RemoveAt(i);
            }
            else if (socket.LocalTotalDays(entry.Long("수령", 0)) < today)
            {
                // Marks the day as served; a later call on the same day then skips this entry.
                entry.Set("수령", socket.Epoch);
                socket.AddLetter($"{entry.String("ID", "")}.{BlackboardNet.Decimal(today)}",
                    entry.String("타이틀", "")!, "일일상품", BlackboardNet.DaySeconds, entry.List("보상", true).ToArray());
            }
        }
    }
}
