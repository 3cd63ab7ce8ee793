using System.Collections.Concurrent;

namespace ContentBuild;

/// <summary>How a build went: products made anew, products in all, and what was wrong.</summary>
public sealed record Report(int Made, int Total, IReadOnlyList<Fault> Faults);

/// <summary>
/// Brings the output folder up to date: makes what changed, removes what no source makes any
/// more, writes the catalogue.
/// </summary>
public sealed class Builder(IReadOnlyList<IStep> steps)
{
    /// <summary>
    /// Written last and only by a build without faults; the project build compares its age with the sources'.
    /// </summary>
    public const string Stamp = "built";

    public Report Run(string contentFolder, string outputFolder)
    {
        string folder = Path.GetFullPath(outputFolder);
        Directory.CreateDirectory(folder);
        using FileStream mine = Lock(folder);

        var source = new Source(contentFolder);
        Product[] products = [.. steps.SelectMany(s => s.Plan(source))];
        State before = State.Read(folder);
        var after = new State();
        var faults = new ConcurrentBag<Fault>();
        int made = 0;

        // Large products first: they would else keep one core busy while the others wait.
        Parallel.ForEach(
            Partitioner.Create(products.OrderByDescending(p => p.Inputs.Sum(i => i.Length)),
                EnumerablePartitionerOptions.NoBuffering),
            product =>
            {
                string print = State.Fingerprint(product);
                if (before.Find(product.Name, print, folder) is { } known)
                {
                    after.Keep(product.Name, known);
                    return;
                }
                Interlocked.Increment(ref made);
                var output = new Output(folder);
                try { product.Make(output); }
                catch (FaultException e) { faults.Add(e.Fault); }
                foreach (Fault fault in output.Faults) faults.Add(fault);
                after.Add(product.Name, print, output, output.Faults.Count == 0);
            });

        if (faults.IsEmpty)
        {
            foreach (string stale in before.Files.Except(after.Files)) File.Delete(Path.Combine(folder, stale));
            faults = [.. Catalogue.Write(folder, after)];
        }
        after.Write(folder);
        if (faults.IsEmpty) File.WriteAllText(Path.Combine(folder, Stamp), "");
        return new(made, products.Length, [.. faults.OrderBy(f => f.File, StringComparer.Ordinal).ThenBy(f => f.Line)]);
    }

    /// <summary>Several builds may run at once; each waits for the one before.</summary>
    private static FileStream Lock(string folder)
    {
        for (int tries = 0; ; tries++)
        {
            try
            {
                return new FileStream(
                    Path.Combine(folder, "lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException) when (tries < 600) { Thread.Sleep(100); }
        }
    }
}
