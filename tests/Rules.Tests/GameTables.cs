using System.Runtime.CompilerServices;

// The data root is one for the whole process.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]

namespace Brix.Server.Tests;

/// <summary>The game's own tables under the data root, as both sides find them.</summary>
internal static class GameTables
{
    [ModuleInitializer]
    internal static void Load()
    {
        JsonExtention.Initialize();
        DataJson.Initialize();
        foreach (string file in Directory.EnumerateFiles(
            Path.Combine(AppContext.BaseDirectory, "data"), "*", SearchOption.AllDirectories))
        {
            Data.Root[Path.GetFileNameWithoutExtension(file)] =
                Parser.ToData(File.ReadAllText(file), Path.GetExtension(file));
        }
    }

    public static DictionaryObject StartDocument(string name) =>
        (DictionaryObject)Json.ToJsonObject(
            File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "start", name + ".json")))!;
}
