using System.Reflection;
using BenchmarkDotNet.Running;
using Brix.Host.Bench;

switch (args)
{
    case ["server"]: await ServerLoad.Run(); break;
    case ["bare-server", var folder]: await BareServer.Run(folder); break;
    default: BenchmarkSwitcher.FromAssembly(Assembly.GetExecutingAssembly()).Run(args); break;
}
