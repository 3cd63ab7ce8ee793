using System.Runtime;
using Brix;
using Engine;
using Engine.Backend;

SystemCulture.Begin();
using RunningGame? game = RunningGame.Begin();
if (game is null) return 0;
using var log = new LogFile(TimeProvider.System);
try
{
    // PERF: what the last start had to compile, this one compiles ahead on another thread.
    ProfileOptimization.SetProfileRoot(PlayerFolder.Root);
    ProfileOptimization.StartProfile("start");
    Task reading = Task.Run(TitleScene.ReadAhead);
    DeviceServices.UseDesktop();
    Preferences.Open(PlayerFolder.File("settings.json"));
    // Asked for later, a file that another program holds would pass for a server that doesn't answer.
    _ = DeviceInfo.UniqueIdentifier;
    IGameHost host = KnownServer.FromEnvironment() ?? (IGameHost)LocalServer.BesideGame();
    using var server = host as IDisposable;
    _ = host.Find();
    using var desktop = new Desktop();
    game.Answer(desktop.Window.ComeForward);
    reading.Wait();
    using var sound = new SoundDevice();
    StartUp.Begin(host);
    desktop.Dress();
    Scenes.Load(TitleScene.Name, TitleScene.Compose);
    desktop.Window.Run(TimeProvider.System);
    return 0;
}
catch (Exception fault)
{
    bool understood = fault is BackendFault or ArgumentException or IOException;
    if (understood) Log.Error(fault.Message);
    else Log.Error(fault);
    Window.Tell(Desktop.Name, LastWords.Of(fault, understood, log.Path));
    return 1;
}
