using System.Diagnostics;
using Brix.Server;

namespace Brix.Bench;

/// <summary>An account on the device, which notes how long each of its rules took.</summary>
internal sealed class Device : RuleContext
{
    private static readonly Dictionary<string, Rule> rules = [];

    private readonly DictionaryObject user =
        (DictionaryObject)Json.ToJsonObject(GameContent.ReadText("start/Tester.json"))!;
    private readonly DictionaryObject letterbox =
        (DictionaryObject)Json.ToJsonObject(GameContent.ReadText("start/Letterbox.json"))!;
    private readonly long login;

    public Device(long now)
    {
        if (rules.Count == 0) _ = new Methods(rules);
        Now = now;
        login = now;
        Data.Root["User"] = user;
        Data.Root["Letterbox"] = letterbox;
    }

    public long Now { get; set; }

    public List<(string Method, TimeSpan Time)> Times { get; } = new(2000);

    public override long AccessTime => Epoch - login;

    protected override IDictionary<string, string> Scratch { get; } = new Dictionary<string, string>();

    public override DictionaryReader Table(string name) => Data.Root.Dictionary(name, false);

    public object? Call(string method, object? data = null)
    {
        long start = Stopwatch.GetTimestamp();
        object? result = Run(rules[method], user, letterbox, Now, Times.Count, data);
        Times.Add((method, Stopwatch.GetElapsedTime(start)));
        return result;
    }
}
