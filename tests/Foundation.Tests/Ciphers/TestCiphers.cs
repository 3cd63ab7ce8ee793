using System.Runtime.CompilerServices;

namespace Brix.Tests;

/// <summary>Cipher settings of the tests' own; several tests pin results that depend on them.</summary>
internal static class TestCiphers
{
    [ModuleInitializer]
    internal static void Use() => CipherSettings.Current = new()
    {
        Padding = "abcdefghijklmnopqrstuvwxyz0123456789",
        InitialVector = [.. Enumerable.Range(0, 16).Select(i => (byte)i)],
        DataKey = "0123456789abcdefghijkl",
        HashMultiplier = 31,
        KeyOffset = 7,
    };
}
