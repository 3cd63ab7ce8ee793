using System.Runtime;
using Brix;
using Engine;
using Engine.Backend;

try
{
    // PERF: what the last start had to compile, this one compiles ahead on another thread.
    ProfileOptimization.SetProfileRoot(PlayerFolder.Root);
    ProfileOptimization.StartProfile("start");
    Task reading = Task.Run(TitleScene.ReadAhead);
    DeviceServices.UseDesktop();
    Preferences.Open(PlayerFolder.File("settings.json"));
    IGameHost host = KnownServer.FromEnvironment() ?? (IGameHost)LocalServer.BesideGame();
    using var server = host as IDisposable;
    _ = host.Find();
    using var desktop = new Desktop();
    reading.Wait();
    using var sound = new SoundDevice();
    StartUp.Begin(host);
    desktop.Dress();
    Scenes.Load(TitleScene.Name, TitleScene.Compose);
    desktop.Window.Run(TimeProvider.System);
    return 0;
}
catch (Exception fault) when (fault is BackendFault or ArgumentException or IOException)
{
    Console.Error.WriteLine(fault.Message);
    Window.Tell(Desktop.Name, fault.Message);
    return 1;
}
