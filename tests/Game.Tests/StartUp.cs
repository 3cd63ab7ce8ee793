using System.Runtime.CompilerServices;
using Brix;

namespace Game.Tests;

/// <summary>Registers the value kinds of the formats, as every program does before it reads data.</summary>
internal static class StartUp
{
    [ModuleInitializer]
    internal static void Register()
    {
        JsonExtention.Initialize();
        DataJson.Initialize();
    }
}
