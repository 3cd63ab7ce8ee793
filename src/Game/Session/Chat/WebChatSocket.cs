/*
 * Carries whole UTF-8 texts over a ClientWebSocket, for one connection only. Connect comes first,
 * then Send and Receive may run side by side; Close sends the goodbye, and Dispose cancels through
 * the shared token whatever still waits.
 */
using System.Net.WebSockets;
using System.Text;

namespace Brix;

/// <summary>A WebSocket to the chat host. Messages that come in pieces are put together.</summary>
/// <param name="maxPacket">The largest text that is sent, and the size of the pieces that are read, in bytes.</param>
internal sealed class WebChatSocket(int maxPacket) : IChatSocket
{
    /// <summary>Nothing that players say comes near it.</summary>
    private const int LargestMessage = 1 << 20;

    private static readonly TimeSpan patience = TimeSpan.FromSeconds(15), closePatience = TimeSpan.FromSeconds(1);

    private readonly ClientWebSocket socket = new();
    private readonly CancellationTokenSource ended = new();
    private readonly byte[] buffer = new byte[maxPacket];

    public async Task Connect(string url)
    {
        var address = new Uri(url);
        if (address.IsLoopback) socket.Options.Proxy = null;
        // The attempt ends after the patience of 15 seconds or when Dispose cancels, whichever
        // comes first.
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(ended.Token);
        limit.CancelAfter(patience);
        await socket.ConnectAsync(address, limit.Token).ConfigureAwait(false);
    }

    public Task Send(string text)
    {
        byte[] bytes = Encoding.UTF8.GetBytes(text);
        // Bytes count, not characters: a Hangul syllable takes three, so 8192 bytes hold 2730 of
        // them. In ChatLink the exception ends the sending worker, and with it the connection.
        if (bytes.Length > maxPacket)
            throw new ArgumentException(
                $"A chat frame may have {maxPacket} bytes, this one has {bytes.Length}.", nameof(text));
        return socket.SendAsync(bytes, WebSocketMessageType.Text, endOfMessage: true, ended.Token);
    }

    public async Task<string?> Receive()
    {
        using var message = new MemoryStream();
        while (true)
        {
            WebSocketReceiveResult part = await socket.ReceiveAsync(buffer, ended.Token).ConfigureAwait(false);
            if (part.MessageType == WebSocketMessageType.Close) return null;
            message.Write(buffer, 0, part.Count);
            // Checked after each piece, so the stream outgrows the limit by one piece at most.
            if (message.Length > LargestMessage)
                throw new InvalidDataException("The chat host sends more than a message can hold.");
            // Decoding waits for the last piece, since a character's bytes may be split between
            // two.
            if (part.EndOfMessage) return Encoding.UTF8.GetString(message.GetBuffer(), 0, (int)message.Length);
        }
    }

    public async Task Close(string reason)
    {
        if (socket.State is not (WebSocketState.Open or WebSocketState.CloseReceived)) return;
        using var limit = new CancellationTokenSource(closePatience);
        // Only the close frame is sent here; the other side's answer is left to the pending
        // Receive, which then returns null.
        await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, reason, limit.Token).ConfigureAwait(false);
    }

    public void Dispose()
    {
        ended.Cancel();
        socket.Dispose();
    }
}
