using System.Diagnostics;
using Brix;
using Brix.Host;

if (args.Contains("--help"))
{
    Console.WriteLine(Settings.Help);
    return 0;
}

try
{
    Settings settings = Settings.Read(args);
    // PERF: the game waits for this program, so the tables load while the rest gets ready.
    Task<GameContent> content = Task.Run(() => GameContent.Load(settings.ContentFolder));
    using var folder = new ServerFolder(settings.DataFolder);
    using var database = folder.OpenDatabase(Console.Error.WriteLine);
    var keys = new ServerKeys(database);
    using var thread = new GameThread();
    await using var host = new WebHost(settings, thread);
    await host.Start(new World(await content, database, SteadyTime.Instance, Console.Error.WriteLine), keys);
    Console.WriteLine(host.Address);
    if (settings.Parent > 0) _ = StopAfter(settings.Parent, host);
    await host.Stopped();
    return 0;
}
catch (Exception e) when (e is ArgumentException or IOException or UnauthorizedAccessException)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}

static async Task StopAfter(int parent, WebHost host)
{
    try
    {
        using Process process = Process.GetProcessById(parent);
        await process.WaitForExitAsync(host.Stopping);
    }
    catch (ArgumentException) { /* It has ended already. */ }
    await host.Stop();
}
