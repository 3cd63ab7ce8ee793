using System.Reflection;
using Bench.Engine;
using BenchmarkDotNet.Running;
using Brix.Host.Bench;

switch (args)
{
    case ["server"]: await ServerLoad.Run(); break;
    case ["screens"]: Environment.ExitCode = Bench.Screens.ScreenTimes.Run() ? 0 : 1; break;
    case ["dots"]: Environment.ExitCode = Bench.Screens.DotTimes.Run() ? 0 : 1; break;
    case ["fields"]: Environment.ExitCode = Bench.World.FieldChangeTimes.Run() ? 0 : 1; break;
    case ["board"]: Environment.ExitCode = Bench.Match3.BoardFrames.Run() ? 0 : 1; break;
    case ["bare-server", var folder]: await BareServer.Run(folder); break;
    case [FirstPictureBench.Argument, var what]: FirstPictureBench.Show(what); break;
    default: BenchmarkSwitcher.FromAssembly(Assembly.GetExecutingAssembly()).Run(args); break;
}
