using System.Runtime.CompilerServices;

namespace Brix.Tests;

/// <summary>Registers the value kinds of the formats, as every program does before it reads data.</summary>
internal static class StartUp
{
    [ModuleInitializer]
    internal static void Register()
    {
        JsonExtention.Initialize();
        DataJson.Initialize();
        CipherSettings.Current = new() { Padding = "0123456789abcdef0123456789abcdef", InitialVector = new byte[16], DataKey = "key", HashMultiplier = 33, KeyOffset = 7 };
    }
}
