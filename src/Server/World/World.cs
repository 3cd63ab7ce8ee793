using Brix.Server;

namespace Brix.Host;

/// <summary>All that requests work on. It belongs to the game thread.</summary>
internal sealed class World
{
    private readonly Action<string> log;

    public World(GameContent content, Database database, TimeProvider time, Action<string> log)
    {
        this.log = log;
        (Content, Database, Clock) = (content, database, new(time));
        BlackboardNet.Clock = time;
        _ = new Methods(Rules);
        Accounts = new(database);
        Neighbours = content.NewNeighbours();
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

    public void Log(string message) => log(message);
}
