using Brix.Scenes;
using Engine;
using Engine.Backend;

try
{
    DeviceServices.UseDesktop();
    Preferences.Open(PlayerFolder.File("settings.json"));
    MeadowScene.ReadAhead();
    using var window = new Window("꿈등 원정대", 720, 1280);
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
