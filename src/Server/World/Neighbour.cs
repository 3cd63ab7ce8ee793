using Brix.Server;

namespace Brix.Host;

/// <summary>
/// A made-up player, so that rankings, arena and profiles are alive from the first day. It follows from its number and
/// the time alone: the sample player of the content, grown as far as this one has come.
/// </summary>
internal sealed class Neighbour(int number, int count, Growth growth)
{
    private const string Heroes = "AB";

    /// <summary>None of the two heroes' own clothes: in a duel a newcomer would meet his double.</summary>
    private const string Costumes = "CD", Helmets = "CDEFG";

    /// <summary>The hats that anybody may wear, so that the weakest don't all look alike.</summary>
    private const int CommonHelmets = 2;

    public string ID { get; } = "n" + number;

    public string Nickname { get; set; } = "";

    /// <summary>From 0 for the weakest to 1.</summary>
    private double Strength => (number + 0.5) / count;

    /// <summary>By the last stage that he has cleared, as for players.</summary>
    public long StageScore(long now) =>
        BlackboardNet.RankingScore(StageNumbers.ToID(Stage(now) - 1), 20 + number * 7 % 40);

    /// <param name="elapsed">
    /// How much of the week is over. The duels of its first day are fought by then: whoever wins his own first one is
    /// not above all others yet.
    /// </param>
    public long ArenaPoints(long week, double elapsed)
    {
        const double firstDay = 1.0 / 7;
        long begin = Data.Root.Dictionary("Arena", false).Dictionary("승점", false).Long("시작");
        double end = 850 + Strength * 700 + new SeededRandom(number ^ (int)week << 10).Next(-120, 120);
        return (long)(begin + (end - begin) * double.Lerp(firstDay, 1, elapsed));
    }

    public string Info(long now)
    {
        string field = BlackboardNet.IDToHex(StageNumbers.ToID(Stage(now)));
        return Json.Serialize(new ListObject { growth.Level(Stage(now)), field, Nickname, Worn(now), Pick(Heroes) });
    }

    /// <summary>The document that profiles and duels read.</summary>
    public DictionaryObject Document(long now)
    {
        DictionaryObject user = growth.Document(Stage(now), Pick(Heroes), taste: number / Heroes.Length);
        user["ID"] = ID;
        user["Nickname"] = Nickname;
        user["장착"] = Worn(now);
        return user;
    }

    /// <summary>His face is that of his hero, under the hat that he wears in duels too.</summary>
    private ListObject Worn(long now)
    {
        string helmet = Pick(Helmets[..Math.Clamp(growth.Promotions(Stage(now)) - 1, CommonHelmets, Helmets.Length)]);
        return [.. growth.Gear(Stage(now)), Pick(Costumes), Pick(Heroes) + helmet, helmet];
    }

    private string Pick(string letters) => letters[number % letters.Length].ToString();

    /// <summary>
    /// The furthest open stage: a few more every week, but never the last. The weakest stay behind, for every newcomer
    /// to meet.
    /// </summary>
    private int Stage(long now)
    {
        long days = Math.Max(0, now - Data.Root.Dictionary("Arena", false).Long("시작")) / BlackboardNet.DaySeconds;
        double best = 140 + Math.Min(days, 365) * (0.1 + number % 5 * 0.1);
        return (int)Math.Min(StageNumbers.Last - 1, 1 + Strength * Strength * best);
    }
}
