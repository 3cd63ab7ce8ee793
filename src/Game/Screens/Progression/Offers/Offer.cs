namespace Brix.UI;

/// <summary>The surprise offer that was opened last in one group, as the player's document has it.</summary>
/// <param name="Index">Its place in the group; -1 before the first.</param>
/// <param name="Count">How often it was bought.</param>
internal readonly record struct Offer(string Group, long Index, long Count, long End, string ID)
{
    public static IEnumerable<Offer> All
    {
        get
        {
            DictionaryReader groups = Player.User.Dictionary("돌발상품팝업");
            foreach ((string group, _) in groups)
            {
                ListReader entry = groups.List(group);
                yield return new(group, entry.Long(0, -1), entry.Long(1), entry.Long(2), entry.String(3, "")!);
            }
        }
    }

    /// <summary>The rows of the shop's table that are such offers.</summary>
    public static IEnumerable<DictionaryObject> Rows => (Data.Root.Dictionary("Shop", false) ?? [])
        .Select(entry => entry.Value).OfType<DictionaryObject>().Where(row => row.String("메인탭", "") == "이벤트");

    public DictionaryReader Row => Tables.Of("Shop").Dictionary(ID);

    /// <summary>Neither over nor sold out.</summary>
    public bool Runs => End > Web.Timer.Epoch && Count < Row.Long("구입횟수");
}
