using System.Net.WebSockets;
using System.Text;
using System.Threading.Channels;

namespace Brix.Host;

/// <summary>Carries text frames between a device's WebSocket and the chat host on the game thread.</summary>
internal sealed class ChatSocket(WebSocket socket, GameThread thread, ChatHost host)
{
    /// <summary>The largest frame a device sends.</summary>
    private const int LargestFrame = 8192;

    private const int FramesWaiting = 200;

    // A device that doesn't read is cut off: it joins again and gets the newest lines.
    private readonly Channel<string> outgoing = Channel.CreateBounded<string>(FramesWaiting);

    public async Task Run(CancellationToken stopping)
    {
        var member = new ChatMember(text =>
        {
            if (!outgoing.Writer.TryWrite(text)) outgoing.Writer.TryComplete();
        });
        using var ended = CancellationTokenSource.CreateLinkedTokenSource(stopping);
        Task sending = Send(ended.Token), receiving = Receive(member, ended.Token);
        await Task.WhenAny(sending, receiving);
        await ended.CancelAsync();
        await thread.Run(() => { host.Leave(member); return true; });
        // A connection that breaks is nothing to report: the device comes back by itself.
        await sending.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        await receiving.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
    }

    private async Task Receive(ChatMember member, CancellationToken stopping)
    {
        byte[] buffer = new byte[LargestFrame];
        int filled = 0;
        while (true)
        {
            ValueWebSocketReceiveResult part = await socket.ReceiveAsync(buffer.AsMemory(filled), stopping);
            if (part.MessageType == WebSocketMessageType.Close)
            {
                await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, stopping);
                return;
            }
            filled += part.Count;
            if (!part.EndOfMessage && filled == LargestFrame)
            {
                await socket.CloseOutputAsync(
                    WebSocketCloseStatus.MessageTooBig, $"A frame may have {LargestFrame} bytes.", stopping);
                return;
            }
            if (!part.EndOfMessage) continue;
            string text = Encoding.UTF8.GetString(buffer, 0, filled);
            filled = 0;
            await thread.Run(() => { host.Receive(member, text); return true; });
        }
    }

    private async Task Send(CancellationToken stopping)
    {
        await foreach (string text in outgoing.Reader.ReadAllAsync(stopping))
            await socket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, true, stopping);
    }
}
