using Engine;

namespace Brix;

/// <summary>
/// Asks the server for the way in as soon as the title exists, while the rest of the scene is still being made.
/// </summary>
public sealed class PreServer : Component
{
    [Flags]
    private enum Flag { Connecting = 1, ConnectSuccess = 2 }

    private Flag flags = Flag.Connecting;

    public static PreServer? Instance { get; private set; }

    public bool Connecting => flags.HasFlag(Flag.Connecting);
    public bool ConnectSuccess => flags.HasFlag(Flag.ConnectSuccess);

    /// <summary>The answer, if there was a good one.</summary>
    public Web.Result ConnectResult { get; private set; }

    protected override void OnCreated()
    {
        Instance = this;
        Web.Instance!.Post(Connect.MakePacket, result =>
        {
            flags &= ~Flag.Connecting;
            if (!Connect.IsAnswer(result)) return;
            flags |= Flag.ConnectSuccess;
            ConnectResult = result;
        });
    }

    internal static void Reset() => Instance = null;
}
