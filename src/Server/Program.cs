using Brix;
using Brix.Host;
using Brix.Server;
using Microsoft.Data.Sqlite;

if (args.Contains("--help"))
{
    Console.WriteLine(Settings.Help);
    return 0;
}

bool opening = false;
try
{
    Settings settings = Settings.Read(args);
    // PERF: the game waits for this program, so the tables load while the rest gets ready.
    Task<GameContent> content = Task.Run(() => GameContent.Load(settings.ContentFolder));
    opening = true;
    using var folder = new ServerFolder(settings.DataFolder);
    using var database = folder.OpenDatabase(Console.Error.WriteLine);
    var keys = new ServerKeys(database);
    opening = false;
    using var thread = new GameThread();
    await using var host = new WebHost(settings, thread);
    var world = new World(await content, database, SteadyTime.Instance, Console.Error.WriteLine)
    {
        IsPrivate = settings.Parent > 0,
    };
    await host.Start(world, keys);
    Console.WriteLine(host.Address);
    await host.Stopped();
    return 0;
}
catch (Exception e) when (e is ArgumentException or IOException or UnauthorizedAccessException or SqliteException)
{
    Console.Error.WriteLine(e.Message);
    return e switch
    {
        ServerFolder.InUse => HostWords.FolderInUse,
        _ when opening => HostWords.FolderUnwritable,
        _ => 1,
    };
}
