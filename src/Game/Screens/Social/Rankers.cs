namespace Brix.UI;

/// <summary>The players in their order.</summary>
public sealed partial class Rankers
{
    /// <summary>The server's list [id, score, info] by player. The info may come as JSON text.</summary>
    public static DictionaryObject ListToDictionary(ListObject list)
    {
        var rankers = new DictionaryObject();
        foreach (ListObject entry in list.OfType<ListObject>())
        {
            object? info = entry.Count > 2 ? entry[2] : null;
            rankers[entry.String(0, "")!] = new DictionaryObject { ["Score"] = entry.Long(1), ["Info"] = info is string json ? Json.ToJsonObject(json) : info };
        }
        return rankers;
    }
}
