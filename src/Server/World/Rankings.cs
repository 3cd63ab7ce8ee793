using Brix.Server;

namespace Brix.Host;

/// <summary>The ranking of stages and those of the arena's weeks. Neighbours move on in them every hour.</summary>
internal sealed class Rankings(Database database, Neighbours neighbours, ServerClock clock)
{
    public const long Stages = 0;

    private const long Hour = 3600, Ahead = 15 * Hour;
    private const long Week = 7 * BlackboardNet.DaySeconds;

    private readonly Dictionary<long, (Board Board, long Hour)> boards = [];

    /// <summary>The ranking of stages or of an arena week.</summary>
    public Board this[long number]
    {
        get
        {
            long hour = clock.Now / Hour;
            (Board board, long filled) = boards.TryGetValue(number, out var known) ? known : (Read(number), 0);
            if (filled == hour) return board;
            foreach (Neighbour neighbour in neighbours.All)
            {
                long score = number == Stages
                    ? neighbour.StageScore(clock.Now)
                    : neighbour.ArenaPoints(number, Elapsed(number));
                board.Set(new(neighbour.ID, score, neighbour.Info(clock.Now)));
            }
            boards[number] = (board, hour);
            return board;
        }
    }

    /// <summary>The arena's week for a player, from 1 on; it begins at the player's own midnight.</summary>
    public long ArenaWeek(DictionaryObject user) => ArenaWeekAt(clock.Now + BlackboardNet.LocalSeconds(user));

    /// <param name="time">The player's own, as if it were one of UTC.</param>
    public static long ArenaWeekAt(long time) => Math.Max(1, (time - Start) / Week + 1);

    /// <summary>The arena week in which the player's season began, 0 before the first.</summary>
    public static long Season(DictionaryObject user) => user.Dictionary("아레나", false)?.Long("ID") ?? 0;

    /// <summary>The entry also names his hero, whom the clothes alone don't tell.</summary>
    public void Enter(long number, Account account, long score, List<Write> writes)
    {
        DictionaryObject user = account.Documents.User;
        ListObject info = [.. BlackboardNet.UserToRankerInfo(user), user.String("CreatureID", "")];
        var ranker = new Ranker(account.ID, score, Json.Serialize(info));
        this[number].Set(ranker);
        writes.Add(new(
            "INSERT OR REPLACE INTO ranks VALUES (?1, ?2, ?3, ?4)", number, ranker.ID, ranker.Score, ranker.Info));
    }

    public void Remove(string id)
    {
        foreach ((Board board, _) in boards.Values) board.Remove(id);
    }

    /// <summary>A player's or neighbour's place in the ranking of stages, from 0; −1 for whoever has none.</summary>
    public long Place(string id) => this[Stages].Position(id);

    /// <summary>
    /// What the player's document has to say about places, in the arena about that of the season's week.
    /// </summary>
    public DictionaryObject Places(Account account, long season)
    {
        var places = new DictionaryObject { ["랭킹"] = Place(account.ID) };
        if (season > 0 && this[season].Position(account.ID) is >= 0 and var place)
            places["아레나"] = new DictionaryObject { ["ID"] = season, ["랭킹"] = (long)place };
        return places;
    }

    private static long Start => Data.Root.Dictionary("Arena", false)?.Long("시작") ?? 0;

    /// <summary>
    /// How much of a week is over for the neighbours, from 0 to 1. It ends an hour before the earliest midnight there
    /// is: they pass nobody whose own week is over.
    /// </summary>
    private double Elapsed(long week) =>
        Math.Clamp((clock.Now + Ahead - Start - (week - 1) * Week) / (double)Week, 0, 1);

    private Board Read(long number)
    {
        var board = new Board();
        foreach (object?[] row in database.Read("SELECT account, score, info FROM ranks WHERE board = ?1", number))
            board.Set(new((string)row[0]!, (long)row[1]!, (string)row[2]!));
        return board;
    }
}
