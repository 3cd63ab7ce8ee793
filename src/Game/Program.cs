using System.Runtime;
using Brix;
using Engine;
using Engine.Backend;

try
{
    // PERF: what the last start had to compile, this one compiles ahead on another thread.
    ProfileOptimization.SetProfileRoot(PlayerFolder.Root);
    ProfileOptimization.StartProfile("start");
    TitleScene.ReadAhead();
    DeviceServices.UseDesktop();
    Preferences.Open(PlayerFolder.File("settings.json"));
    IGameHost host = KnownServer.FromEnvironment() ?? (IGameHost)LocalServer.BesideGame();
    using var server = host as IDisposable;
    _ = host.Find();
    using var window = new Window("꿈등 원정대", 720, 1280);
    window.SetMinimumSize(540, 960);
    using var sound = new SoundDevice();
    StartUp.Begin(host);
    Scenes.Load(TitleScene.Name, TitleScene.Compose);
    window.Run(TimeProvider.System);
    return 0;
}
catch (Exception fault) when (fault is BackendFault or ArgumentException or FileNotFoundException)
{
    Console.Error.WriteLine(fault.Message);
    return 1;
}
