using Brix.Server;

namespace Brix;

/// <summary>
/// Runs rules on the player's live documents, at the server's time and with a fresh seed that the server gets as well.
/// </summary>
internal sealed class Socket : RuleContext
{
    private static readonly Dictionary<string, string> temp = [];

    /// <summary>Where the seeds of the calls come from.</summary>
    public static Random Seeds { get; set; } = new();

    public override long AccessTime => Epoch - Web.Timer.Begin;

    protected override IDictionary<string, string> Scratch => temp;

    /// <summary>The texts kept between calls belong to one account.</summary>
    public static void Forget() => temp.Clear();

    /// <summary>
    /// The request is read from its text, so that the rule finds the same kinds of values here as on the server.
    /// </summary>
    public object? Run(Rule rule, string? json, long epoch) => Run(
        rule, Data.Root.Dictionary("User", true), Data.Root.Dictionary("Letterbox", true),
        epoch, Seeds.Next(int.MaxValue), Json.ToJsonObject(json));

    /// <summary>What a rule may read; tables that the data root lacks are loaded.</summary>
    public override DictionaryReader Table(string name) => BlackboardQ5.Cache.Table(name);
}
