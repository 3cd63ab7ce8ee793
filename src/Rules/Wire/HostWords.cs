namespace Brix.Server;

/// <summary>What a game server tells the game that started it, a line each in its error stream.</summary>
public static class HostWords
{
    /// <summary>Before the name under which the damaged accounts are kept.</summary>
    public const string KeptAside = "The accounts are damaged and are kept as ";
}
