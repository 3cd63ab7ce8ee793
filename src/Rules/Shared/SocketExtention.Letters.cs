/*
 * Fills the player's mailbox and pays out what its letters hold. AddLetter stores rewards as a
 * flat list of names and values, and AddLetterGoods walks the same pairs: idle goods, the day pass
 * and subscriptions have paths of their own, the rest goes to AddGood or AddObject. Subscriptions
 * lie in the letterbox beside the letters, so code that goes through the box must tell the two
 * apart.
 */
namespace Brix.Server;

public static partial class SocketExtention
{
    private const int MailboxLimit = 1000;
    private const string IdleGood = "방치_";

    /// <summary>Puts a letter into the mailbox. A full one first loses the letters that expire soonest.</summary>
    public static void AddLetter(
        this ISocket socket, string id, string title, string description, long lifetime, IEnumerable<object?> rewards)
    {
        DictionaryTracer box = socket.Letterbox;
        // A known id is ignored before anything is evicted, so sending a letter twice neither
        // doubles it nor costs another one its place.
        if (box.ContainsKey(id)) return;
        if (box.Count >= MailboxLimit) Evict(box);
        // Evict drops only letters with an end time, so a box filled with lasting ones is still
        // full here.
        Hack.Check(box.Count < MailboxLimit, "우편물이 가득 찼습니다!! 더 이상 우편을 추가할 수 없습니다.");

        DictionaryTracer letter = box.Dictionary(id, true);
        letter.Set("타이틀", title);
        letter.Set("설명", description);
        // Without a positive lifetime the letter gets no end time, and Evict passes it over.
        if (lifetime > 0) letter.Set("기한", lifetime + socket.Epoch);
        ListTracer goods = letter.List("보상", true);
        foreach (object? reward in rewards) goods.Add(PlainValue(reward, id));
    }

    /// <summary>Gives the player what a letter holds. What a counter held before goes into earlier.</summary>
    public static void AddLetterGoods(this ISocket socket, string id, DictionaryReader letter, DictionaryObject earlier)
    {
        ListReader goods = letter.List("보상");
        DictionaryTracer user = socket.User;
        for (int i = 0; i < goods.Count; i += 2)
        {
            string name = goods.String(i, "");
            object? value = goods.Value(i + 1, null);
            if (name.StartsWith(IdleGood, StringComparison.Ordinal))
            {
                // The value is a number of hours: 방치_골드 with 2 pays two hours of idle gold, worked
                // out from the stage the player is at when the letter is paid.
                string good = name[IdleGood.Length..];
                long hours = value is long h
                    ? h
                    : throw new InvalidDataException($"The letter {id} gives {name} for no number of hours.");
                Remember(good);
                user.AddGood(good, socket.IdleReward(good, hours * HourSeconds));
            }
            else if (name == "패스_일일")
            {
                AddDayPass(socket);
            }
            else if (name == "구독")
            {
                AddSubscription(socket, id, letter, goods.String(i + 1, ""));
            }
            else if (value is long amount)
            {
                Remember(name);
                user.AddGood(name, amount);
            }
            else
            {
                (name.StartsWith(MaskGood, StringComparison.Ordinal) ? user.Dictionary("기록", true) : user)
                    .AddObject(name, value, false);
            }
        }

        void Remember(string good)
        {
            // Has to run before the good is added, and keeps only the first value: with 100 gold
            // and a letter giving 50 and then 30, earlier stays at 100.
            if (!earlier.ContainsKey(good)) earlier[good] = user.Long(good, 0);
        }
    }

    /// <summary>
    /// Marks every plain value and list below the node as changed, so that it travels in the call's result.
    /// </summary>
    public static void ForceUpdateAll(this DictionaryTracer node)
    {
        if (!node.IsValid) return;
        // The loop runs over a copy because Set writes to the node meanwhile. A dictionary
        // directly below a dictionary is passed over, but one inside a list is followed.
        foreach ((string key, object? value) in node.ToArray())
        {
            if (value is ListObject) node.List(key, false).ForceUpdateAll();
            else if (value is not DictionaryObject) node.Set(key, value);
        }
    }

    public static void ForceUpdateAll(this ListTracer list)
    {
        object?[] values = list.ToArray();
        for (int i = 0; i < values.Length; i++)
        {
            if (values[i] is ListObject) list.List(i, false).ForceUpdateAll();
            else if (values[i] is DictionaryObject) list.Dictionary(i, false).ForceUpdateAll();
            else list.Set(i, values[i]);
        }
    }

    /// <summary>
    /// Letters that expire together go by their ids: the order of keys may differ between device and server.
    /// </summary>
    private static void Evict(DictionaryTracer box)
    {
        // The type test also leaves out the subscription list, which shares the box but is no
        // letter.
        var expiring = box.Where(entry => entry.Value is DictionaryObject letter && letter.ContainsKey("기한"))
            .OrderBy(entry => ((DictionaryObject)entry.Value!).Long("기한", 0))
            .ThenBy(entry => entry.Key, StringComparer.Ordinal).Select(entry => entry.Key).ToArray();
        foreach (string id in expiring)
        {
            box.Remove(id);
            // Stops once there is room for one letter: at 1000 entries a single removal is enough.
            if (box.Count < MailboxLimit) return;
        }
    }

    /// <summary>
    /// The value in the letter isn't read. The pass bought is the one whose ID the user holds when
    /// the letter is paid.
    /// </summary>
    private static void AddDayPass(ISocket socket)
    {
        DictionaryTracer pass = socket.User.Dictionary("일일패스", true);
        pass.List("구입", true).Add(pass.Long("ID", 0));
        pass.AddGood("진행단계", socket.Table("DayPass").Long("골든패스보상", 0));
    }

    private static void AddSubscription(ISocket socket, string id, DictionaryReader letter, string product)
    {
        // The day of payout is the first of the thirty: paid out on local day 100, the
        // subscription runs to the end of day 129.
        const int days = 30;
        ListTracer subscriptions = socket.Letterbox.List("구독상품", true);
        DictionaryTracer entry = subscriptions.Dictionary(subscriptions.Count, true);
        // The last second of its last local day, as if that day were one of UTC.
        entry.Set("기한", (socket.LocalTotalDays(socket.Epoch) + days) * BlackboardNet.DaySeconds - 1);
        entry.Set("타이틀", letter.String("타이틀", ""));
        entry.Set("ID", id);
        ListTracer goods = entry.List("보상", true);
        foreach (object? good in socket.Table("Shop").Dictionary(product).List("일일보상")) goods.Add(good);
    }

    private static object? PlainValue(object? value, string letter) =>
        value is DictionaryObject or ListObject or DictionaryReader or ListReader
        ? throw new InvalidDataException(
            $"The letter {letter} holds a node among its rewards; only plain values can be sent.")
        : value;
}
