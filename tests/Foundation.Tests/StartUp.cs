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
        CipherSettings.Current = new()
        {
            Padding = "abcdefghijklmnopqrstuvwxyz0123456789",
            InitialVector = new byte[16],
            DataKey = "0123456789abcdefghijkl",
            HashMultiplier = 31,
            KeyOffset = 7,
        };
    }
}
