using Brix.Server;
using Engine;

namespace Brix;

/// <summary>
/// Learns from the server where the player may connect and what comes first: a new version, an end of maintenance, new
/// content. Without an answer it asks the player and tries again, as often as he likes.
/// </summary>
public sealed partial class Connect : Component
{
    /// <summary>
    /// Where the texts are found that say how long maintenance lasts, and that the server can't be reached.
    /// </summary>
    public DataReference systemMessage { get; set; }
    public DataReference connectError { get; set; }

    /// <summary>The answer has been applied, and the player may go on.</summary>
    public SceneEvent onCompleted { get; } = new();

    /// <summary>This version can't play any more.</summary>
    public SceneEvent onNeedUpdate { get; } = new();

    public bool IsConnected { get; private set; }
    public float DownloadPercent { get; set; }
    public long DownloadSize { get; set; }

    /// <summary>The request. It can be made once the server's key is known.</summary>
    public static string MakePacket()
    {
        Web web = Web.Instance!;
        return Packets.Connect(
            web.Server, Initialization.instance?.AppStore.Name ?? "", DeviceInfo.ProgramVersion,
            Web.ISOServerKey, Account.DeviceUniqueIdentifier.RSAEncrypt(web.PublicKey));
    }

    protected override void OnStarted() => Run(Steps());

    /// <summary>Whether the server has answered, and not something else in its place.</summary>
    internal static bool IsAnswer(Web.Result result) => result is { IsSuccess: true, data: DictionaryObject };

    private IEnumerator<Wait?> Steps()
    {
        while (PreServer.Instance is { Connecting: true }) yield return null;
        Web.Result? result = PreServer.Instance is { ConnectSuccess: true } early ? early.ConnectResult : null;
        while (result is null)
        {
            Web.Instance!.Post(MakePacket, answer => result = answer);
            while (result is null) yield return null;
            if (IsAnswer(result.Value)) break;

            bool confirmed = false;
            HostTrouble.Ask(connectError.Get(""), () => confirmed = true);
            while (!confirmed) yield return null;
            result = null;
        }
        Apply((DictionaryObject)result.Value.data!);
    }
}
