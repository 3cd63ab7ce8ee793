using System.Runtime.CompilerServices;
using Brix;

// scenes, pump, data and log are one for the whole process
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]

namespace Tests;

/// <summary>Registers the value kinds of the formats, as every program does before it reads data.</summary>
internal static class ValueKinds
{
    [ModuleInitializer]
    internal static void Register()
    {
        JsonExtention.Initialize();
        DataJson.Initialize();
    }
}
