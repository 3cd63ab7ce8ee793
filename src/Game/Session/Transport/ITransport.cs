namespace Brix;

/// <summary>
/// Posts one text and gives the answer's. Whatever goes wrong ends the task with an exception whose message tells it.
/// </summary>
public interface ITransport
{
    bool IsReachable(string url);

    /// <param name="signature">Proves who sent the text; none before the login.</param>
    Task<string> Post(string url, string text, string? signature, TimeSpan timeout);
}
