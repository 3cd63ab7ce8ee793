namespace Brix;

public sealed partial class Notifications
{
    private const string ConditionKey = "조건";

    private readonly List<Conditions> watched = [];

    /// <summary>
    /// Once the player is known: each row of the tables that is still closed to him gets a dot when it opens.
    /// </summary>
    public void OnInitialized()
    {
        StopWatching();
        foreach (DataReference table in tables)
        {
            if (table.Value is not DictionaryObject rows) continue;
            foreach ((string key, object? row) in rows)
            {
                if ((row as DictionaryObject)?.List(ConditionKey, false) is not { } list) continue;
                Conditions conditions = Conditions.Of(list);
                if (conditions.Result) continue;
                string[] keys = Core.Utility.PathCombine(table.FullPath, key, ConditionKey).ToCachedKeys();
                conditions.AddOnResult(true, _ => AddNotification(keys));
                watched.Add(conditions);
            }
        }
    }

    private void StopWatching()
    {
        foreach (Conditions conditions in watched) conditions.RemoveOnResult(true);
        watched.Clear();
    }
}
