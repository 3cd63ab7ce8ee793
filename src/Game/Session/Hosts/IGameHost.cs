namespace Brix;

/// <summary>Where the game server answers, and its RSA key as XML text.</summary>
public sealed record HostAddress(string Url, string PublicKey);

/// <summary>
/// Knows where the game server is. It is asked before every request, since a local server may have to be started anew.
/// </summary>
public interface IGameHost
{
    Task<HostAddress> Find();

    /// <summary>Where the accounts lie, if that is on this machine.</summary>
    string? DataFolder => null;

    /// <summary>
    /// Gives up a server that has failed a request. True when the next <see cref="Find"/> leads to a fresh one.
    /// </summary>
    bool Replace(HostAddress failed) => false;
}
