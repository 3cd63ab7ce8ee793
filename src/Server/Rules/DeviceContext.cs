using Brix.Server;

namespace Brix.Host;

/// <summary>Runs rules on an account's documents with the answers that a device gives.</summary>
internal class DeviceContext(Documents documents, long login) : RuleContext
{
    public override long AccessTime => Epoch - login;

    protected override IDictionary<string, string> Scratch => documents.Scratch;

    public override DictionaryReader Table(string name) => Data.Root.Dictionary(name, false);

    public object? Run(Rule rule, Call call, long epoch) =>
        Run(rule, documents.User, documents.Letterbox, epoch, call.Seed, call.Data);
}
