/*
 * Keeps the user's letterbox. LetterboxRefresh removes letters past their deadline, and
 * LetterboxOpen pays the chosen ones through Open, which removes each letter and archives a record
 * of it, before Subscriptions adds the letters due today. LetterUpdate works on a letterbox alone
 * and carries out the change lists stored in it.
 */
namespace Brix.Server;

/// <summary>Letters are opened for their goods; what ran out is swept away.</summary>
internal static class LetterRules
{
    private const long FiveDays = 5 * BlackboardNet.DaySeconds;
    private const long HalfYear = 180 * BlackboardNet.DaySeconds;

    public static IEnumerable<(string Name, Rule Rule)> All =>
    [
        ("LetterboxRefresh", LetterboxRefresh),
        ("LetterboxOpen", LetterboxOpen),
    ];

    private static object? LetterboxRefresh(ISocket socket)
    {
        // The ids are collected first, so that nothing is removed while the letterbox is being
        // walked. Entries that aren't letters, such as the list of subscriptions, are passed over,
        // and a letter without 기한 stays.
        string[] expired = [.. socket.Letterbox
            .Where(entry => entry.Value is DictionaryObject letter
                && letter.ContainsKey("기한") && socket.Epoch >= letter.Long("기한", 0))
            .Select(entry => entry.Key)];
        foreach (string id in expired) socket.Letterbox.Remove(id);
        return null;
    }

    private static object? LetterboxOpen(ISocket socket)
    {
        ListObject ids = socket.Packet<ListObject>();
        for (int i = 0; i < ids.Count; i++)
        {
            string id = ids.String(i, "")!;
            // Unknown ids are skipped. Open removes the letter, so an id sent twice pays once.
            if (((DictionaryReader)socket.Letterbox).Dictionary(id) is { IsValid: true } letter)
                Open(socket, id, letter);
        }
        Subscriptions.UpdateSubscriptionItem(socket);
        return null;
    }

    /// <summary>
    /// Applies the lists of removed and added letters that a mailbox may bring along. Those of this server have none.
    /// </summary>
    public static void LetterUpdate(DictionaryTracer letterbox)
    {
        foreach (string id in Take("삭제"))
        {
            // Only a key that was there is reported as removed.
            if (!letterbox.ContainsKey(id)) letterbox.Set(id, 0L);
            letterbox.Remove(id);
        }
        foreach (string id in Take("추가")) letterbox.Dictionary(id, false).ForceUpdateAll();

        string[] Take(string list)
        {
            // The ids are copied out before their list is removed, which keeps the same changes
            // from being applied again.
            string[] ids = [.. letterbox.List(list, false).ToArray().OfType<string>().Reverse()];
            letterbox.Remove(list);
            return ids;
        }
    }

    private static void Open(ISocket socket, string id, DictionaryReader letter)
    {
        var earlier = new DictionaryObject();
        socket.AddLetterGoods(id, letter, earlier);
        var record = new DictionaryObject();
        // Copied before the letter is removed, because the archive needs its contents afterwards.
        foreach ((string key, object? value) in letter) record[key] = value;
        socket.Letterbox.Remove(id);
        DictionaryObject from = record.Dictionary("From", true)!, to = record.Dictionary("To", true)!;
        // From gets the amounts AddLetterGoods noted and To what the user holds now: 100 gold and
        // a letter of 50 leave 100 and 150.
        foreach ((string good, object? amount) in earlier)
        {
            from[good] = amount;
            to[good] = socket.User.Long(good, 0);
        }
        // A letter with a deadline is archived with the short span, one without with the long.
        socket.Archive($"{socket.User.String("ID", "")}.{id}", "Letterbox",
            Json.Serialize(record), record.Long("기한", 0) != 0 ? FiveDays : HalfYear, false);
    }
}
