using Brix.Server;

namespace Brix.Host;

/// <summary>All that requests work on. It belongs to the game thread.</summary>
internal sealed class World
{
    private readonly Action<string> log;

    public World(GameContent content, Database database, TimeProvider time, Action<string> log)
    {
        this.log = log;
        Content = content;
        Database = database;
        Clock = new(time);
        BlackboardNet.Clock = time;
        _ = new Methods(Rules);
        Accounts = new(database);
        Neighbours = content.NewNeighbours(database);
        Rankings = new(database, Neighbours, Clock);
        _ = database.Save([new("DELETE FROM archive WHERE until < ?1", Clock.Now)]);
    }

    public GameContent Content { get; }

    public Database Database { get; }

    public ServerClock Clock { get; }

    public Dictionary<string, Rule> Rules { get; } = [];

    public Accounts Accounts { get; }

    public Neighbours Neighbours { get; }

    public Rankings Rankings { get; }

    /// <summary>For the server's own choices, such as challengers and guests' names. Never for a secret.</summary>
    public Random Chance { get; init; } = Random.Shared;

    /// <summary>Everybody can see an id in the rankings, where it also decides between equal scores.</summary>
    public Func<string> NewAccountID { get; init; } = Secrets.New;

    /// <summary>Whether one game has started the server for itself, so that no stranger can name an account.</summary>
    public bool IsPrivate { get; set; }

    public void Log(string message) => log(message);
}
