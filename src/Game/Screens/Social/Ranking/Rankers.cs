using Brix.Kit;
using Brix.Server;
using Engine;
using RankType = Brix.Server.BlackboardNet.RankType;

namespace Brix.UI;

/// <summary>
/// The best players by stage or by arena points: a row for each, figures of the first, and the own row.
/// </summary>
public sealed partial class Rankers : Component
{
    private const string Request = "Rangkers";

    private readonly List<DictionaryObject> list = new(200);

    /// <summary>The list that last asked for a ranking, while it shows.</summary>
    public static Rankers? Current { get => field.OrNull(); private set; }

    public RankType mode { get; set; }

    /// <summary>How many players are asked for.</summary>
    public int rank { get; set; } = 200;

    public DataReference rankingForamt { get; set; } = DataReference.Parse("String/키워드/X랭킹");
    public DataReference outRank { get; set; } = DataReference.Parse("String/키워드/순위밖");
    public DataReference myRanking { get; set; } = DataReference.Parse("User/랭킹");

    /// <summary>Its rows are <see cref="Ranker"/>s, named by their user ids.</summary>
    public required RowList items { get; init; }

    public Ranker? myRanker { get; set; }
    public ModelBehaviour[] models { get; set; } = [];
    public RankType Mode => mode;

    /// <summary>Whether any list still waits for a ranking, and with it for the player's own place.</summary>
    public static bool IsUnderWay => WebServer.Instance!.Packets.Any(packet => packet.Method == Request);

    private static ApiGateway Gateway => ApiGateway.Instance!;

    /// <summary>The server's list [id, score, info] by player. The info may come as JSON text.</summary>
    public static DictionaryObject ListToDictionary(ListObject list)
    {
        var rankers = new DictionaryObject();
        foreach (ListObject entry in list.OfType<ListObject>())
        {
            object? info = entry.Count > 2 ? entry[2] : null;
            if (info is string json) info = Json.ToJsonObject(json);
            rankers[entry.String(0, "")!] = new DictionaryObject { ["Score"] = entry.Long(1), ["Info"] = info };
        }
        return rankers;
    }

    /// <param name="onFinish">Runs once the rows are filled; never without an answer.</param>
    public void UpdateRanking(Action? onFinish = null)
    {
        Current = this;
        foreach (ModelBehaviour model in models) model.Object.Active = false;
        var request = new DictionaryObject
        {
            ["Mode"] = mode.ToString(),
            ["Count"] = rank,
            ["Info"] = Player.User.Long("최고점수") > 0 ? BlackboardNet.UserToRankerInfo(Player.User) : null,
        };
        Ask(Request, Json.Serialize(request), reply =>
        {
            Initialize(ListToDictionary(reply.List("Rankers", true)));
            onFinish?.Invoke();
        });
    }

    public void Initialize(DictionaryObject rankers)
    {
        Data.Root["Rankers"] = rankers;
        list.Clear();
        foreach (string id in rankers.Keys)
        {
            list.Add(rankers.Dictionary(id, true));
            list[^1]["ID"] = id;
        }
        if (mode == RankType.Normal) list.Sort((a, b) => b.Long("Score").CompareTo(a.Long("Score")));
        items.Show<Ranker>(list.Count, ShowRow);
        for (int place = 0; place < models.Length; place++)
        {
            models[place].Object.Active = place < list.Count;
            if (place < list.Count) models[place].SetRangking(list[place].List("Info", false));
        }
        ShowOwnRow(rankers);
    }

    protected override void OnStarted()
    {
        const BlackboardNet.UserMask seen = BlackboardNet.UserMask.랭킹_오픈;
        if (!Player.HasMask(seen)) Gateway.SendJson("UserMask", $"{(uint)seen}");
    }

    protected override void OnEnabled()
    {
        if (mode == RankType.Normal) UpdateRanking();
    }

    protected override void OnDisabled()
    {
        if (Current == this) Current = null;
        if (!BehaviourManager.ApplicationQuit && items.Alive) items.Show<Ranker>(0, ShowRow);
    }

    /// <summary>The queue goes first, so that the server answers from the documents as they are now.</summary>
    private void Ask(string method, string? request, Action<DictionaryObject> answered)
    {
        Gateway.SendQueue();
        Gateway.SendToWeb(method, request, showLoding: true, result =>
        {
            if (Alive && result.data is DictionaryObject reply) answered(reply);
        });
    }

    private void ShowRow(Ranker row, int place)
    {
        DictionaryReader entry = list[place];
        string text = Words.Fill(rankingForamt.Value as string ?? "", place + 1);
        row.Object.Name = entry.String("ID", "")!;
        ListReader info = row.Object.Name == Account.User ? Ranker.InfoOf(Player.User) : entry.List("Info");
        row.SetRangking(row.Object.Name, place, entry.Long("Score"), text, info);
    }

    private void ShowOwnRow(DictionaryReader rankers)
    {
        int place = (int)INumerics.ToLong(myRanking.Value, -1);
        string text = place == -1 ? outRank.Value as string ?? "" : $"{place + 1}";
        // The list ends before the last of the arena, who has his points all the same.
        long score = mode == RankType.Arena
            ? Player.User.Dictionary("아레나").Long("승점")
            : rankers.Dictionary(Account.User).Long("Score");
        myRanker?.SetRangking("", place, score, text, Ranker.InfoOf(Player.User));
    }
}
