using Brix.Server;
using Engine;

namespace Brix;

/// <summary>
/// Asks a player without an account on this device who he is, and then on which server he wants to play.
/// </summary>
public sealed partial class LoginWindow : Component
{
    /// <summary>What the title does when the player is through.</summary>
    public const string SuccessAction = "로그인성공";

    /// <summary>What the title does when the player has left his account.</summary>
    public const string ChoiceAction = "로그인선택";

    private const string SignInBusy = "LoginWindow", ListBusy = "로그인";

    /// <summary>Stands for a server on which the player has nothing yet.</summary>
    public required SceneObject newServer { get; init; }

    /// <summary>The row of a server with a character, with the labels "Server" and "Text".</summary>
    public required BrixObject connectedServer { get; init; }

    /// <summary>The text of the button for guests.</summary>
    public Label? guest { get; set; }

    /// <summary>The only server is chosen without asking.</summary>
    public bool oneServerFinish { get; set; } = true;

    public SceneEvent onOpenList { get; } = new();
    public SceneEvent onLoginFinish { get; } = new();
    public SceneEvent onChangeServer { get; } = new();

    public void GuestLogin()
    {
        RemoveLastLogin();
        Run(AskServers(Initialization.instance?.AppStore.Name ?? "", Account.DeviceUniqueIdentifier));
    }

    public void GoogleLogin() => SignIn(PlatformLogin.GoogleLogin);

    public void AppleLogin() => SignIn(PlatformLogin.AppleLogin);

    public void RemoveLastLogin() => Social.LastLogin = null;

    public void OnLoginFinish()
    {
        Scenes.Find("/Title")?.Get<KeyAction>()?.Action(SuccessAction);
        Object.Get<BrixObject>()?.Release();
    }

    protected override void OnCreated() => pool = new(connectedServer, Rows);

    protected override void OnEnabled()
    {
        ShowGuest();
        Setup.Instance?.onChangeLanaguage += ShowGuest;
    }

    protected override void OnDisabled()
    {
        Setup.Instance?.onChangeLanaguage -= ShowGuest;
        pool?.ReleaseAll();
    }

    protected override void OnDestroyed() => pool?.Dispose();

    private void ShowGuest()
    {
        if (guest is not null) guest.Text = Data.String(Options.계정삭제 ? "LocalString/새로시작" : "LocalString/기존계정", "");
    }

    private void SignIn(PlatformLogin platform)
    {
        LoadingIcon.Show(SignInBusy, "");
        Social.Socials[platform].TryLogin(success =>
        {
            LoadingIcon.Hide(SignInBusy);
            if (success) Run(AskServers(platform.ToString(), Account.GetSocialID(platform)));
            else if (!Social.Socials[platform].Cancelled)
                DialogWindow.Show(new("", Data.String("String/네트워크/로그인실패", ""), DialogFlag.Close | DialogFlag.Confirm));
        });
    }

    /// <summary>Asks for the player's servers until there is an answer.</summary>
    private IEnumerator<Wait?> AskServers(string platform, string id)
    {
        while (true)
        {
            LoadingIcon.Show(ListBusy, "");
            Web.Result? result = null;
            Web.Instance!.Post(() => MakePacket(platform, id), answer => result = answer);
            while (result is null) yield return null;
            LoadingIcon.Hide(ListBusy);
            if (result.Value is { IsSuccess: true, data: DictionaryObject servers })
            {
                Data.Root["ServerList"] = servers;
                ShowServerList();
                yield break;
            }

            bool confirmed = false;
            HostTrouble.Ask(Data.String("LocalString/웹에러", ""), () => confirmed = true);
            while (!confirmed) yield return null;
        }
    }

    private static string MakePacket(string platform, string id) =>
        Packets.ServerList(platform, id.RSAEncrypt(Web.Instance!.PublicKey), Web.ISOServerKey);
}
