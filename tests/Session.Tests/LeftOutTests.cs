/*
 * Walks through the compiled program to find each assembly it needs, then checks that none matches
 * the pattern of files left out when publishing. Need(string) opens an assembly and hands its type
 * references to the other Need, which calls back for the assembly named there and for the one a
 * type was forwarded to. Both share the read dictionary, which is result and visited list in one.
 */
using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;
using System.Runtime.InteropServices;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Session.Tests;

public sealed class LeftOutTests
{
    /// <summary>
    /// Null marks an assembly that was looked for and not found, so it still counts as needed. The
    /// readers stay open during the walk, since their metadata is read from them.
    /// </summary>
    private readonly Dictionary<string, PEReader?> read = [];

    /// <summary>Follows every type that game and server name, and those that .NET itself names for them.</summary>
    [Fact]
    public void Nothing_is_needed_that_the_published_program_leaves_out()
    {
        Need("LanternParade");
        Need("LanternServer");
        // Proves that the walk got as far as the web framework; one that stopped early would find
        // nothing left out and pass.
        Assert.Contains("Microsoft.AspNetCore.Server.Kestrel.Core", read.Keys);
        var leftOut = new Regex(XDocument.Load(BuildFile()).Descendants("LeftOut").Single().Value);
        string[] needed = [.. read.Keys.Where(name => leftOut.IsMatch(name))];
        foreach (PEReader? file in read.Values) file?.Dispose();
        Assert.Empty(needed);
    }

    private void Need(string assembly)
    {
        if (read.ContainsKey(assembly)) return;
        // The entry is made before the references are followed, so assemblies that name each other
        // end here.
        if ((read[assembly] = Open(assembly))?.GetMetadataReader() is not { } names) return;
        foreach (TypeReference type in names.TypeReferences.Select(names.GetTypeReference))
            if (type.ResolutionScope.Kind == HandleKind.AssemblyReference)
                Need(type.ResolutionScope, names, names.GetString(type.Namespace), names.GetString(type.Name));
    }

    /// <summary>Where the type has moved on to another assembly, that one is needed too.</summary>
    private void Need(EntityHandle reference, MetadataReader names, string space, string type)
    {
        string assembly = names.GetString(names.GetAssemblyReference((AssemblyReferenceHandle)reference).Name);
        Need(assembly);
        if (read[assembly]?.GetMetadataReader() is not { } target) return;
        foreach (ExportedType moved in target.ExportedTypes.Select(target.GetExportedType))
        {
            if (moved.Implementation.Kind == HandleKind.AssemblyReference
                && target.StringComparer.Equals(moved.Name, type) && target.StringComparer.Equals(moved.Namespace, space))
                Need(moved.Implementation, target, space, type);
        }
    }

    private static PEReader? Open(string assembly)
    {
        // The web framework lies beside the runtime under the same version, so swapping the folder
        // name finds it.
        string runtime = RuntimeEnvironment.GetRuntimeDirectory(),
            web = runtime.Replace("Microsoft.NETCore.App", "Microsoft.AspNetCore.App");
        string? file = new[] { AppContext.BaseDirectory, runtime, web }
            .Select(folder => Path.Combine(folder, assembly + ".dll")).FirstOrDefault(File.Exists);
        return file is null ? null : new(File.OpenRead(file));
    }

    private static string BuildFile()
    {
        // Climbs from the test's own folder. Above the root the folder is null and Path.Combine
        // throws, which ends the search.
        string? folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder!, "Directory.Build.targets"))) folder = Path.GetDirectoryName(folder);
        return Path.Combine(folder!, "Directory.Build.targets");
    }
}
