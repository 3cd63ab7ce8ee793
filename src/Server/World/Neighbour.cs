using Brix.Server;

namespace Brix.Host;

/// <summary>
/// A made-up player, so that rankings, arena and profiles are alive from the first day. It follows from its number and
/// the time alone: the sample player of the content, grown as far as this one has come.
/// </summary>
internal sealed class Neighbour(int number, int count, string nickname, DictionaryObject sample)
{
    private const string Heroes = "AB", Icons = "ABCDEFG", Costumes = "ABCD", Helmets = "ABCE";
    private const int StagesInChapter = 20, LastStage = 158;

    private readonly int sampleStage = Index(BlackboardNet.HexToID(sample.Dictionary("스테이지", false).String("오픈", ""), 1));

    public string ID { get; } = "n" + number;

    public string Nickname => nickname;

    /// <summary>From 0 for the weakest to 1.</summary>
    private double Strength => (number + 0.5) / count;

    public long StageScore(long now) => BlackboardNet.RankingScore(Stage(now), 20 + number * 7 % 40);

    /// <param name="elapsed">How much of the week is over: all begin it with the same points.</param>
    public long ArenaPoints(long week, double elapsed)
    {
        long begin = Data.Root.Dictionary("Arena", false).Dictionary("승점", false).Long("시작");
        double end = 850 + Strength * 700 + new SeededRandom(number ^ (int)week << 10).Next(-120, 120);
        return (long)(begin + (end - begin) * elapsed);
    }

    public string Info(long now) => Json.Serialize(new ListObject { Grown(now, "LV"), BlackboardNet.IDToHex(Stage(now)), nickname, Worn(now) });

    /// <summary>The document that profiles and duels read.</summary>
    public DictionaryObject Document(long now)
    {
        DictionaryObject user = sample.CloneInChildren();
        double growth = Growth(now);
        user["ID"] = ID;
        user["Nickname"] = nickname;
        user["CreatureID"] = Heroes[number % Heroes.Length].ToString();
        user["LV"] = Grown(now, "LV");
        user["장착"] = Worn(now);
        user.Dictionary("스테이지", true)["오픈"] = BlackboardNet.IDToHex(Stage(now));
        foreach (string levels in (string[])["강화레벨", "성장레벨"]) Scale(user.Dictionary(levels, true), growth);
        foreach (object? partner in user.Dictionary("동료정보", true).Values) ((ListObject)partner!)[0] = Math.Max(1, (long)(((ListObject)partner).Long(0, 1) * growth));
        foreach (object? skill in user.Dictionary("스킬", true).Values) Scale((DictionaryObject)skill!, growth);
        return user;
    }

    private static void Scale(DictionaryObject levels, double growth)
    {
        foreach (string key in levels.Keys.ToArray()) levels[key] = (long)(levels.Long(key) * growth);
    }

    private long Grown(long now, string key) => Math.Max(1, (long)(sample.Long(key) * Growth(now)));

    private double Growth(long now) => (double)Index(Stage(now)) / sampleStage;

    private ListObject Worn(long now)
    {
        var worn = new ListObject();
        foreach (object? item in sample.List("장착", true).Take(3))
        {
            int id = BlackboardNet.HexToID(item as string, 0), index = Math.Min(BlackboardNet.ItemIndex(id), (int)(BlackboardNet.ItemIndex(id) * Growth(now)));
            worn.Add(BlackboardNet.IDToHex(BlackboardNet.ItemID(BlackboardNet.ItemPart(id), index)));
        }
        foreach (string choice in (string[])[Costumes, Icons, Helmets]) worn.Add(choice[number % choice.Length].ToString());
        return worn;
    }

    /// <summary>The furthest open stage: a few more every week.</summary>
    private int Stage(long now)
    {
        long days = Math.Max(0, now - Data.Root.Dictionary("Arena", false).Long("시작")) / BlackboardNet.DaySeconds;
        int index = (int)Math.Min(LastStage, 1 + Strength * Strength * 140 + days * (0.1 + number % 5 * 0.1));
        return BlackboardNet.StageID(index / StagesInChapter, index % StagesInChapter);
    }

    private static int Index(int stage) => BlackboardNet.ChapterIndex(stage) * StagesInChapter + BlackboardNet.FieldIndex(stage);
}
