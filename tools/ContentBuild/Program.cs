/*
 * Runs all build steps from the content folder to the output folder, with faults on the error
 * stream and a summary only if something was made. The exit code is 0 without faults, 1 with any,
 * 2 for wrong arguments.
 */
using System.Diagnostics;
using ContentBuild;
using ContentBuild.Files;
using ContentBuild.Pictures;
using ContentBuild.Tables;

if (args is not [var from, var to])
{
    Console.Error.WriteLine("Usage: ContentBuild <content folder> <output folder>");
    return 2;
}

long start = Stopwatch.GetTimestamp();
IStep[] steps =
    [new AtlasStep(), new LooseStep(), new IconStep(), new ReferenceStep(), new FileStep(), new TableStep()];
Report report = new Builder(steps).Run(from, to);
foreach (Fault fault in report.Faults) Console.Error.WriteLine(fault);
if (report.Made > 0) Console.WriteLine(
    $"Content: {report.Made} of {report.Total} parts made in {Stopwatch.GetElapsedTime(start).TotalSeconds:0.0} s.");
return report.Faults.Count == 0 ? 0 : 1;
