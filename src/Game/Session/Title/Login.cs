using Engine;

namespace Brix;

/// <summary>
/// Turns a connected player into one who plays: logs in, hands his documents to the gateway, and takes him
/// into the game scene once login, content and intro are through and he has asked for it. It outlives the
/// title until the first field stands.
/// </summary>
public sealed partial class Login : Component
{
    [Flags]
    internal enum Flag
    {
        LoginSuccess = 1,
        ChangeAccount = 2,
        AssetbundleLoaded = 4,
        ReadyGameTrigger = 8,
        IntroPlay = 16,
    }

    private const Flag Ready = Flag.LoginSuccess | Flag.AssetbundleLoaded | Flag.ReadyGameTrigger;

    private bool announced;

    /// <summary>Where the question is found whether to log in again after a failure.</summary>
    public DataReference relogin { get; set; }

    /// <summary>Puts the game scene in the place of all others.</summary>
    public required Action game { get; init; }

    /// <summary>The first login of the run is through, and rules can run.</summary>
    public SceneEvent onLogin { get; } = new();
    public SceneEvent onReadyGame { get; } = new();

    /// <summary>The first field stands.</summary>
    public SceneEvent onLoadedGame { get; } = new();
    public SceneEvent onBlockUser { get; } = new();

    /// <summary>
    /// The stored account was not let in: the player has to say who he is, and then to <see cref="LogInAgain"/>.
    /// With the name of the text that tells him why.
    /// </summary>
    public SceneEvent<string> onRefused { get; } = new();

    internal Flag flags { get; private set; }

    public bool LoginSuccess => flags.HasFlag(Flag.LoginSuccess);
    public bool AssetbundleLoaded
    {
        get => flags.HasFlag(Flag.AssetbundleLoaded);
        set => Set(Flag.AssetbundleLoaded, value);
    }

    /// <summary>The player asks to go on.</summary>
    public bool ReadyGameTrigger
    {
        get => flags.HasFlag(Flag.ReadyGameTrigger);
        set => Set(Flag.ReadyGameTrigger, value);
    }
    public bool IntroPlay { get => flags.HasFlag(Flag.IntroPlay); set => Set(Flag.IntroPlay, value); }

    /// <summary>Set, it leaves the account and logs in to another one.</summary>
    public bool ChangeAccount
    {
        get => flags.HasFlag(Flag.ChangeAccount);
        set
        {
            if (value && BehaviourManager.ApplicationQuit) return;
            Set(Flag.ChangeAccount, value);
            if (!value) return;
            Web.Instance!.Logout();
            Run(LogIn());
        }
    }

    /// <summary>Logs in, unless the player has logged out.</summary>
    public void TryEnableNotLogout()
    {
        if (!Options.Logout) Enabled = true;
    }

    public void LogInAgain() => Run(LogIn());

    public void JoinChatServer() => ChatServer.Instance?.Join(ChatServer.OwnChannel, Account.User, chatTicket);

    /// <summary>Lets the dialog's toggle hide the recommended update for the day.</summary>
    public void SetUpdateDialog(SceneObject dialog) =>
        dialog.GetBelow<Toggle>(inactive: true)?.Changed.Add(hides =>
            Options.HideUpdateDialog = hides ? Web.Timer.Epoch : 0);

    /// <summary>The game waits until the intro is released.</summary>
    public void SetIntro(BrixObject intro)
    {
        IntroPlay = true;
        intro.BindReleased(_ => IntroPlay = false);
    }

    public void GameStart() => Run(EnterGame());

    protected override void OnCreated() => Scenes.KeepAcrossScenes(Object);

    protected override void OnStarted() => Run(LogIn());

    protected override void OnFrame(float delta)
    {
        if (!announced && LoginSuccess && ApiGateway.Instance is { Initialized: true })
        {
            announced = true;
            onLogin.Raise();
        }
        if ((flags & (Ready | Flag.IntroPlay)) != Ready) return;
        ReadyGameTrigger = false;
        onReadyGame.Raise();
    }

    protected override void OnDestroyed()
    {
        if (!BehaviourManager.ApplicationQuit) Options.최초실행 = false;
    }

    private IEnumerator<Wait?> EnterGame()
    {
        game();
        while (Q5.Field.Instance is null) yield return null;
        if (Q5.Field.Instance.IsCratedScene) Finish();
        else Q5.Field.Instance.onCreated.AddOnce(_ => Finish());

        void Finish()
        {
            onLoadedGame.Raise();
            Object.Destroy();
        }
    }

    private void Set(Flag flag, bool on) => flags = on ? flags | flag : flags & ~flag;
}
