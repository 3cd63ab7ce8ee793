namespace Brix.Server;

/// <summary>Helpers of the rules over their context.</summary>
public static partial class SocketExtention
{
    private const string PartnerGood = "동료_";
    private const string MaskGood = "마스크";

    /// <summary>Applies a flat list of names and values; minus takes what it would give.</summary>
    public static void AddGoods(this DictionaryTracer node, ListReader goods, bool minus = false)
    {
        for (int i = 0; i < goods.Count; i += 2)
        {
            string name = goods.String(i, "");
            object? value = goods.Value(i + 1, null);
            if (value is long amount) node.AddGood(name, minus ? -amount : amount);
            else if (name.StartsWith(MaskGood, StringComparison.Ordinal))
                node.Dictionary("기록", true).AddObject(name, value, minus);
            else node.AddObject(name, value, minus);
        }
    }

    /// <summary>The same for a dictionary, which may hold flag bits one level deeper.</summary>
    public static void AddGoods(this DictionaryTracer node, DictionaryReader goods, bool minus = false)
    {
        foreach ((string name, object? value) in goods)
        {
            if (value is long amount)
            {
                node.AddGood(name, minus ? -amount : amount);
            }
            else if (value is DictionaryObject flags)
            {
                DictionaryTracer child = node.Dictionary(name, true);
                foreach ((string flag, object? bits) in flags) child.AddObject(flag, bits, minus);
            }
            else
            {
                node.AddObject(name, value, minus);
            }
        }
    }

    /// <summary>Sets or clears flag bits; any other kind of value changes nothing.</summary>
    public static void AddObject(this DictionaryTracer node, string name, object? value, bool minus)
    {
        if (value is not uint bits) return;
        uint held = node.UInt(name, 0);
        node.Set(name, minus ? held & ~bits : held | bits);
    }

    /// <summary>Adds to what the name means: a partner, a path, an inventory item or a counter.</summary>
    public static void AddGood(this DictionaryTracer node, string name, long amount)
    {
        if (amount == 0) return;
        if (name.StartsWith(PartnerGood, StringComparison.Ordinal))
        {
            AddPartner(node, name[PartnerGood.Length..]);
        }
        else if (name.Contains('/'))
        {
            node.AddGoodFromKey(amount, name.Split('/'));
        }
        else if (char.IsAsciiDigit(name[0]))
        {
            node.Dictionary("인벤토리", true).AddInventory(BlackboardNet.HexToID(name, 0), amount);
        }
        else
        {
            long sum = node.Long(name, 0) + amount;
            Hack.Check(sum >= 0, name + " 부족!!");
            node.Set(name, sum);
        }
    }

    public static void AddGoodFromKey(this DictionaryTracer node, long amount, params string[] keys)
    {
        foreach (string key in keys.AsSpan(..^1)) node = node.Dictionary(key, true);
        node.AddGood(keys[^1], amount);
    }

    /// <summary>A number at a path below "User" or "Letterbox", with "*" and ".count"; 0 for anything else.</summary>
    public static long LongQuery(this ISocket socket, string path)
    {
        string[] keys = path.Split('/');
        return keys[0] switch
        {
            "User" => socket.User.LongQuery(1, keys),
            "Letterbox" => socket.Letterbox.LongQuery(1, keys),
            _ => 0,
        };
    }

    /// <summary>A typed value of a document or a game table.</summary>
    public static T DataGet<T>(this ISocket socket, T def, params string[] keys) => keys switch
    {
        [] => def,
        ["User", ..] => socket.User.DataGet(def, 1, keys),
        ["Letterbox", ..] => socket.Letterbox.DataGet(def, 1, keys),
        _ => socket.Table(keys[0]).DataGet(def, 1, keys),
    };

    /// <summary>Stores a value under a name that the device chose: a short one, and only so many of them.</summary>
    public static void SetNamed<T>(this DictionaryTracer node, string name, T value)
    {
        const int longestName = 64, mostNames = 200;
        Hack.Check(
            name.Length <= longestName && (node.ContainsKey(name) || node.Count < mostNames), "더 이상 저장할 수 없습니다.");
        node.Set(name, value);
    }

    /// <summary>A partner given to a player who already has it changes nothing.</summary>
    private static void AddPartner(DictionaryTracer node, string partner)
    {
        ListTracer info = node.Dictionary("동료정보", true).List(partner, true);
        if (info.Count == 0) info.Set(0, 0L);
    }
}
