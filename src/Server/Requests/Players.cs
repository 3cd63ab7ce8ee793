using Brix.Server;

namespace Brix.Host;

/// <summary>Requests that run no rule: names, rankings, other players, and the account itself.</summary>
internal sealed class Players(World world)
{
    private const int MostRankers = 200, Challengers = 5, Reach = 15;

    /// <summary>What others may see of a player: what profiles and duels read.</summary>
    private static readonly string[] shown =
    [
        "ID", "Nickname", "서버", "LV", "스테이지", "장착", "인벤토리", "동료정보", "동료선택", "스킬", "스킬슬롯", "스테이지_스킬프리셋",
        "CreatureID", "Helmet", "강화레벨", "성장레벨", "도감", "승급진행", "영지",
    ];

    public object? Answer(Account account, string method, object? data, List<Write> writes) => method switch
    {
        "Rangkers" => Rankers(account, data as DictionaryObject ?? [], writes),
        "Challengers" => FindChallengers(account),
        "GetUser" => GetUser(data as DictionaryObject ?? []),
        "Nickname" => Rename(account, data as string ?? "", writes),
        "AccountTracking" => Link(account, data as ListObject ?? [], writes),
        "Remove" => Remove(account, writes),
        "NetworkError" => StampNetworkError(account, writes),
        _ => throw new Refusal("서버가 모르는 요청입니다: " + method),
    };

    public static ListObject ToList(IEnumerable<Ranker> rankers) =>
        [.. rankers.Select(ranker => new ListObject { ranker.ID, ranker.Score, ranker.Info })];

    private DictionaryObject Rankers(Account account, DictionaryObject request, List<Write> writes)
    {
        DictionaryObject user = account.Documents.User;
        bool arena = request.String("Mode", "") == "Arena";
        long week = world.Rankings.ArenaWeek(user);
        long number = arena ? week : Rankings.Stages;
        // He has grown since his last duel or record, and others choose their opponents by what his entry says.
        if (arena ? Rankings.Season(user) == week : user.Long("최고점수") > 0)
        {
            long score = arena ? user.Dictionary("아레나", true).Long("승점") : user.Long("최고점수");
            world.Rankings.Enter(number, account, score, writes);
        }
        Board board = world.Rankings[number];
        DictionaryObject places = world.Rankings.Places(account, Rankings.Season(user));
        places.UpdateInChildren(user);
        return new()
        {
            ["Rankers"] = ToList(board.Sorted.Take(Math.Clamp(request.Int("Count"), 0, MostRankers))),
            ["User"] = places,
        };
    }

    /// <summary>
    /// Some of those nearest in points and in strength, others each time. Points alone would not do: a week begins with
    /// nearly the same for all.
    /// </summary>
    private DictionaryObject FindChallengers(Account account)
    {
        const int considered = 300, pointsForAStage = 60, headStart = 2;
        DictionaryObject user = account.Documents.User;
        Board board = world.Rankings[world.Rankings.ArenaWeek(user)];
        long points = user.Dictionary("아레나", false)?.Long("승점") ?? 0;
        int match = StageOf(BlackboardNet.UserToRankerInfo(user)) - headStart;
        Ranker[] near =
        [
            .. board.Sorted.Where(ranker => ranker.ID != account.ID)
                .OrderBy(ranker => Math.Abs(ranker.Score - points)).Take(considered)
                .OrderBy(ranker => Math.Abs(ranker.Score - points)
                    + pointsForAStage * Math.Abs(StageOf(Json.ToJsonObject(ranker.Info) as ListObject) - match))
                .Take(Reach),
        ];
        world.Chance.Shuffle(near);
        return new() { ["Challengers"] = ToList(near.Take(Challengers).OrderByDescending(ranker => ranker.Score)) };
    }

    private static int StageOf(ListReader info) => StageNumbers.Of(BlackboardNet.HexToID(info.String(1, ""), 0));

    private DictionaryObject? GetUser(DictionaryObject request)
    {
        string id = request.String("ID", ""), nickname = request.String("Nickname", "");
        if ((id.Length > 0 ? world.Neighbours.Find(id) : world.Neighbours.FindNamed(nickname)) is { } neighbour)
            return Shown(neighbour.ID, neighbour.Document(world.Clock.Now));
        var account = id.Length > 0 ? world.Accounts.Find(id) : world.Accounts.FindNamed(nickname);
        return account is { IsRemoved: false } ? Shown(account.ID, account.Documents.User) : null;
    }

    /// <summary>His place is that of today: what he has stored himself is of when he last played.</summary>
    private DictionaryObject Shown(string id, DictionaryObject user)
    {
        var result = new DictionaryObject();
        foreach (string key in shown)
            if (user.TryGetValue(key, out object? value)) result[key] = value;
        result["랭킹"] = world.Rankings.Place(id);
        return result;
    }

    /// <summary>Without a correction in the answer the device knows that the name can't be had.</summary>
    private DictionaryObject Rename(Account account, string nickname, List<Write> writes)
    {
        bool plain = nickname == nickname.Trim() && JsonExtention.ToJsonExtention(nickname) is string;
        if (!plain || BlackboardNet.CheckNickname(nickname, Data.Root.Dictionary("BadWords", false)) is not null
            || world.Neighbours.FindNamed(nickname) is not null
            || !world.Accounts.Name(account, nickname, writes)) return [];
        writes.Add(account.Save());
        return new() { ["User"] = new DictionaryObject { ["Nickname"] = nickname } };
    }

    /// <summary>Without "계정" in the answer the sign-in belongs to another account.</summary>
    private DictionaryObject Link(Account account, ListObject request, List<Write> writes)
    {
        string platform = request.String(0, ""), id = request.String(1, "");
        if (!Accounts.IsSignIn(platform) || id.Length is 0 or > Accounts.LongestID
            || !world.Accounts.Link(account, platform, id, writes))
            return [];
        account.Documents.User.Dictionary("계정", true)[platform] = id;
        writes.Add(account.Save());
        return new() { ["User"] = new DictionaryObject { ["계정"] = new DictionaryObject { [platform] = id } } };
    }

    /// <summary>
    /// The battle has stood still since the last call that came through; the recovery pays that time as time away.
    /// </summary>
    private static DictionaryObject StampNetworkError(Account account, List<Write> writes)
    {
        var stamp = new DictionaryObject { ["NetworkError"] = account.Session!.LastCall };
        stamp.UpdateInChildren(account.Documents.User);
        writes.Add(account.Save());
        return new() { ["User"] = stamp };
    }

    private DictionaryObject Remove(Account account, List<Write> writes)
    {
        world.Accounts.Remove(account, writes);
        world.Rankings.Remove(account.ID);
        return [];
    }
}
