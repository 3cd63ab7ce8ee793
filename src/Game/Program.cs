using Brix.Scenes;
using Engine;
using Engine.Backend;

try
{
    using var window = new Window("꿈등 원정대", 720, 1280);
    window.SetMinimumSize(540, 960);
    Scenes.Load(MeadowScene.Name, MeadowScene.Compose);
    window.Run(TimeProvider.System);
    return 0;
}
catch (BackendFault fault)
{
    Console.Error.WriteLine(fault.Message);
    return 1;
}
