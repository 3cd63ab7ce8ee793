namespace Brix.Host;

/// <summary>A request that is answered with an error. The message goes to the client.</summary>
internal sealed class Refusal(string message) : Exception(message)
{
    /// <summary>Clients stop for good on this text: the session belongs to another device now.</summary>
    public const string OtherDevice = "다른 기기에서 접속함";
}
