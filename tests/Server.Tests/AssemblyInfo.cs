using System.Runtime.CompilerServices;
using Brix.Host.Tests;

// The data root is one for the whole process.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]

internal static class StartUp
{
    [ModuleInitializer]
    internal static void LoadContent() => TestServer.LoadContent();
}
