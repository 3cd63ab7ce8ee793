namespace Brix.Tests;

/// <summary>Base of the tests that use the one data root: they run one after another, each on an empty root.</summary>
[Collection("Data root")]
public abstract class DataRootTest
{
    protected DataRootTest() => Data.Root.Clear();
}
