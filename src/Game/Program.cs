using Brix.Scenes;
using Engine;
using Engine.Backend;

try
{
    DeviceServices.UseDesktop();
    Preferences.Open(PlayerFolder.File("settings.json"));
    const int width = 720, height = 1280;
    MeadowScene.ReadAhead(width, height);
    using var window = new Window("꿈등 원정대", width, height);
    window.SetMinimumSize(540, 960);
    using var sound = new SoundDevice();
    Scenes.Load(MeadowScene.Name, MeadowScene.Compose);
    window.Run(TimeProvider.System);
    return 0;
}
catch (BackendFault fault)
{
    Console.Error.WriteLine(fault.Message);
    return 1;
}
