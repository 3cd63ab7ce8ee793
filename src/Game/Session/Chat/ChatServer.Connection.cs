/*
 * Makes, replaces and ends the chat's link. The Connecting bit lets one attempt run at a time:
 * ReConnecting sets it from any thread and hands Rebuild to the game's loop, Rebuild closes the
 * old link, and Connect tries until a socket opens, then clears the bit and sends the waiting
 * join.
 */
using Engine;

namespace Brix;

public sealed partial class ChatServer
{
    private static readonly TimeSpan closePatience = TimeSpan.FromSeconds(1);
    private static readonly Wait pause = new Wait.Seconds(5);

    private ChatLink? link;
    private Routine? sendTimeout;

    /// <summary>Gives the connection up and makes a new one. May be called on any thread.</summary>
    public void ReConnecting()
    {
        // Or returns the flags as they were, so when a broken link and a send timeout come
        // together, only the first finds the bit clear and schedules a rebuild.
        int before = Interlocked.Or(ref flag, (int)Flag.Connecting);
        if ((before & (int)Flag.Connecting) == 0)
            BehaviourManager.FixedOnceUpdate += () => BehaviourManager.AddCoroutine(Rebuild());
    }

    /// <summary>Leaves the chat for the rest of the run.</summary>
    public void Leave()
    {
        // Who is connecting is not connected anew.
        Set(Flag.Connecting);
        channel = "";
        lastJoin = "";
        requestJoin = "";
        BehaviourManager.StopAlarm(sendTimeout);
        _ = link?.Close("Closing");
        link = null;
    }

    private IEnumerator<Wait?> Rebuild()
    {
        ChatLink? old = link;
        // With no link, Send drops its frames and Join leaves its frame in requestJoin for Connect
        // to send.
        link = null;
        OnClose?.Invoke();
        BehaviourManager.StopAlarm(sendTimeout);
        if (old is not null)
        {
            yield return new Wait.Until(new Pending(old.Close("Closing")));
            // The old receiver may still be adding to RecvMessages; Connect empties that queue, so
            // it must start after the workers have ended.
            yield return new Wait.Until(new Pending(old.Workers));
        }
        channel = "";
        requestJoin = lastJoin;
        yield return new Wait.Nested(Connect());
    }

    private IEnumerator<Wait?> Connect()
    {
        RecvMessages.Clear();
        while (true)
        {
            IChatSocket socket = open();
            Task connected = Connect(socket);
            yield return new Wait.Until(new Pending(connected));
            if (connected.IsCompletedSuccessfully)
            {
                // Before the workers begin: a connection that breaks at once must find this one finished.
                Clear(Flag.Error | Flag.Connecting);
                link = new(socket, RecvMessages, ReConnecting);
                break;
            }
            socket.Dispose();
            Set(Flag.Error);
            yield return pause;
        }
        if (requestJoin.Length > 0) JoinNow(requestJoin);
        requestJoin = "";
        OnConnect?.Invoke();
    }

    private async Task Connect(IChatSocket socket)
    {
        HostAddress address = await host.Find().ConfigureAwait(false);
        await socket.Connect($"ws{address.Url["http".Length..]}/chat").ConfigureAwait(false);
    }

    private void Quit()
    {
        Instance = null;
        link?.Close("Received close message").Wait(closePatience);
        link = null;
    }

    private sealed record Pending(Task Task) : ILoad
    {
        public bool Done => Task.IsCompleted;
    }
}
