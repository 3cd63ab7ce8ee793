namespace Brix;

/// <summary>
/// A game server that somebody else runs. Its key comes from its own address, so that address must be a safe one.
/// </summary>
public sealed class KnownServer : IGameHost
{
    /// <summary>This variable of the environment names a server in place of the game's own.</summary>
    public const string Variable = "LANTERN_PARADE_SERVER";

    private readonly string url;
    private Task<HostAddress>? found;

    public KnownServer(string url)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out Uri? address)
            || !(address.Scheme == "https" || address is { Scheme: "http", IsLoopback: true }))
            throw new ArgumentException(
                $"{Variable}: \"{url}\" is no https address, nor one of this machine.", nameof(url));
        this.url = url.TrimEnd('/');
    }

    /// <summary>The one that the environment names, if it names one.</summary>
    public static KnownServer? FromEnvironment() =>
        System.Environment.GetEnvironmentVariable(Variable) is { Length: > 0 } url ? new(url) : null;

    public Task<HostAddress> Find() => found is null || found.IsFaulted ? found = AskKey() : found;

    private async Task<HostAddress> AskKey() =>
        new(url, await HttpTransport.Get(url + "/key", TimeSpan.FromSeconds(15)).ConfigureAwait(false));
}
