// The data root, its listeners and the formulas known by name are shared by all tests.
[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Brix.Tests;

/// <summary>Base of the tests that use the one data root: each begins on an empty one.</summary>
public abstract class DataRootTest
{
    protected DataRootTest() => Data.Root.Clear();
}
