/*
 * Turns the answer stored under "ServerList" into rows to pick from, or picks the server itself
 * when there is just one and oneServerFinish is set. Rows of servers with a character come from a
 * pool that is emptied before each listing, while servers without one share the single newServer
 * object. A row's Name holds the server's key, from which SelectServer rebuilds the id, so the two
 * must stay in step.
 */
using System.Globalization;
using Engine;

namespace Brix;

public sealed partial class LoginWindow
{
    private const int Rows = 5;

    private SceneObjectPool? pool;

    private static string App => Initialization.instance?.App ?? "";

    /// <summary>
    /// Shows "ServerList": a row for each server, those of the player's language by their numbers, the newest first.
    /// Numbers that the list leaves out are servers that nobody has played on.
    /// </summary>
    public void ShowServerList()
    {
        Enabled = true;
        DictionaryObject list = Data.Root.Dictionary("ServerList", true);
        if (oneServerFinish && list.Count == 1)
        {
            Web.Instance!.Server = $"{App}.{list.Keys.First()}";
            OnLoginFinish();
            return;
        }

        newServer.Active = false;
        pool!.ReleaseAll();
        string format = Data.String("LocalString/서버표시", "{0}"),
            language = Setup.Instance?.CurrentISO ?? "", region = "";
        var order = new SortedDictionary<int, SceneObject>();
        foreach ((string key, object? info) in list)
        {
            SceneObject row = info is DictionaryObject { Count: > 0 } character ? Connected(character) : New();
            row.Name = key;
            Name(row, format, key.Replace('_', ' '));
            string[] parts = key.Split('_');
            // An empty language matches every key. Rows of another language stay listed but take
            // no part in the ordering.
            if (!parts[0].Contains(language)) continue;
            region = parts[0];
            // "KO_3" gives 3. NumberStyles.None takes digits alone, so no parsed number can equal
            // the -1 of keys without one. Where numbers repeat, TryAdd keeps the first row.
            order.TryAdd(
                parts.Length > 1
                    && int.TryParse(parts[1], NumberStyles.None, CultureInfo.InvariantCulture, out int number)
                    ? number
                    : -1,
                row);
        }
        if (order.Count > 0) Order(order, region, format);
        onOpenList.Raise();
    }

    public void SelectServer(SceneObject row)
    {
        string id = $"{App}.{row.Name}";
        if (id != Web.Instance!.Server)
        {
            Web.Instance.Server = id;
            onChangeServer.Raise();
        }
        onLoginFinish.Raise();
    }

    /// <summary>
    /// With rows 1 and 3, a row for 2 is added, and the places become 0 for 3, 1 for 2 and 2 for 1.
    /// Numbers below 1 get no place. Max throws on an empty order, so the caller checks first.
    /// </summary>
    private void Order(SortedDictionary<int, SceneObject> order, string region, string format)
    {
        int newest = order.Keys.Max();
        for (int number = 1; number < newest; number++)
        {
            if (order.ContainsKey(number)) continue;
            SceneObject row = pool!.New().Object;
            row.Name = $"{region}_{number}";
            Name(row, format, $"{region} {number}");
            Text(row, "Text").Text = "NEW";
            order[number] = row;
        }
        int place = 0;
        for (int number = newest; number > 0; number--)
            if (order.TryGetValue(number, out SceneObject? row)) row.SiblingIndex = place++;
    }

    private SceneObject Connected(DictionaryObject character)
    {
        SceneObject row = pool!.New().Object;
        Text(row, "Text").Text = string.Create(
            CultureInfo.InvariantCulture,
            $"{character.String("Nickname", "")} <color=#FFFFFF>Lv.{character.Int("LV")}</color>");
        return row;
    }

    private SceneObject New()
    {
        newServer.Active = true;
        return newServer;
    }

    private static void Name(SceneObject row, string format, string server) =>
        Text(row, "Server").Text = string.Format(CultureInfo.CurrentCulture, format, server);

    private static Label Text(SceneObject row, string name) => row.Find(name)!.Get<Label>()!;
}
