using System.Net.NetworkInformation;

namespace Engine;

/// <summary>Whether the device is connected to anything at all.</summary>
public interface INetwork
{
    bool Reachable { get; }
}

internal sealed class Network : INetwork
{
    public bool Reachable => NetworkInterface.GetIsNetworkAvailable();
}
