using System.Diagnostics;
using Brix.Host;

if (args.Contains("--help"))
{
    Console.WriteLine(Settings.Help);
    return 0;
}

try
{
    Settings settings = Settings.Read(args);
    using var folder = new ServerFolder(settings.DataFolder);
    using var database = new Database(folder.DatabaseFile);
    var world = new World(GameContent.Load(settings.ContentFolder), database, TimeProvider.System, Console.Error.WriteLine);
    using var thread = new GameThread();
    await using var host = new WebHost(settings, thread, world, new(database));
    await host.Start();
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
