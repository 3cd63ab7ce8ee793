/*
 * Sends POST and GET requests through one shared client and returns the body of a successful
 * answer, as text or as bytes. Both kinds end in Send, which sets the time limit and turns its
 * expiry into a TimeoutException; an error status surfaces as an HttpRequestException instead.
 */
using System.Net;
using System.Text;
using Brix.Server;
using Engine;

namespace Brix;

/// <summary>Requests over HTTP.</summary>
public sealed class HttpTransport : ITransport
{
    /// <summary>The largest answer that is read; a whole account has far less.</summary>
    private const int LargestAnswer = 1 << 26;

    /// <summary>
    /// Redirects aren't followed, so a 3xx answer fails the status check in Send.
    /// </summary>
    private static readonly HttpClient client = new(
        new SocketsHttpHandler { Proxy = new OutsideProxy(), AllowAutoRedirect = false })
    {
        // Each request brings its own limit; a timeout here would cut off those that are allowed
        // longer.
        Timeout = Timeout.InfiniteTimeSpan,
        MaxResponseContentBufferSize = LargestAnswer,
    };

    /// <summary>
    /// A loopback address counts as reachable even when the device has no network.
    /// </summary>
    public bool IsReachable(string url) => new Uri(url).IsLoopback || DeviceServices.Network.Reachable;

    public async Task<string> Post(string url, string text, string? signature, TimeSpan timeout)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, url)
        {
            Content = new StringContent(text, Encoding.UTF8, "application/json"),
        };
        // The body goes out at once, without waiting for a "100 Continue" from the server.
        request.Headers.ExpectContinue = false;
        if (signature is not null) request.Headers.Add(Packets.SignatureHeader, signature);
        return Encoding.UTF8.GetString(await Send(request, timeout));
    }

    public static async Task<string> Get(string url, TimeSpan timeout) =>
        Encoding.UTF8.GetString(await GetBytes(url, timeout));

    public static async Task<byte[]> GetBytes(string url, TimeSpan timeout)
    {
        using var request = new HttpRequestMessage(HttpMethod.Get, url);
        // Awaited here rather than handed on as a task, because the request would otherwise be
        // disposed while still being sent.
        return await Send(request, timeout);
    }

    private static async Task<byte[]> Send(HttpRequestMessage request, TimeSpan timeout)
    {
        // One limit covers both the sending and the reading of the body. Its token is the only one
        // passed on, so a cancellation below means that time ran out.
        using var limit = new CancellationTokenSource(timeout);
        try
        {
            using HttpResponseMessage answer = await client.SendAsync(request, limit.Token).ConfigureAwait(false);
            answer.EnsureSuccessStatusCode();
            return await answer.Content.ReadAsByteArrayAsync(limit.Token).ConfigureAwait(false);
        }
        catch (OperationCanceledException)
        {
            throw new TimeoutException("Request timeout");
        }
    }

    /// <summary>The system's proxy, which must not come between the game and a server on its own machine.</summary>
    private sealed class OutsideProxy : IWebProxy
    {
        public ICredentials? Credentials
        {
            get => HttpClient.DefaultProxy.Credentials;
            set => HttpClient.DefaultProxy.Credentials = value;
        }
        public Uri? GetProxy(Uri destination) => HttpClient.DefaultProxy.GetProxy(destination);
        /// <summary>
        /// True for loopback hosts makes the client connect to them directly; other hosts follow
        /// the system's proxy.
        /// </summary>
        public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
    }
}
