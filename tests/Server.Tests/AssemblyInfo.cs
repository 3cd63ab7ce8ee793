using System.Runtime.CompilerServices;
using Brix.Host.Tests;

// The data root is one for the whole process.
[assembly: CollectionBehavior(DisableTestParallelization = true)]

internal static class StartUp
{
    [ModuleInitializer]
    internal static void LoadContent() => TestServer.LoadContent();
}
