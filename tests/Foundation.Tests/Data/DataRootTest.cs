// The data root, its listeners and the formulas known by name are shared by all tests.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]

namespace Brix.Tests;

/// <summary>Base of the tests that use the one data root: each begins on an empty one.</summary>
public abstract class DataRootTest
{
    protected DataRootTest() => Data.Root.Clear();
}
