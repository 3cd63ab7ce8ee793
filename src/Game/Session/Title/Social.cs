using Engine;

namespace Brix;

/// <summary>
/// One way to sign in with an account from elsewhere.
/// Answers may come on any thread; all that follows from them happens on the game's own, at the next physics step.
/// </summary>
public abstract class Social : Component
{
    public const PlatformLogin DefaultPlatform = PlatformLogin.GoogleLogin;

    public static Dictionary<PlatformLogin, Social> Socials { get; } = [];

    /// <summary>The platform of the last successful sign-in, for the login that follows it.</summary>
    public static PlatformLogin? LastLogin { get; set; }

    /// <summary>Who is asked to sign players in. Without one, every sign-in fails.</summary>
    public static ISignIn? Service { get; set; } = new LocalSignIn();

    public static Social? Defalut => Socials.GetValueOrDefault(DefaultPlatform);

    public PlatformLogin platform { get; set; } = DefaultPlatform;

    public SceneEvent onLoginSuccess { get; } = new();
    public SceneEvent onLoginFailed { get; } = new();
    public SceneEvent onLogout { get; } = new();

    public bool IsLogined => Account.GetSocialID(platform).Length > 0;

    /// <summary>The last sign-in failed because the player gave it up: he needs no word about it.</summary>
    public bool Cancelled { get; private set; }

    public void TryLogin(Action<bool>? listener)
    {
        if (listener is not null)
        {
            onLoginSuccess.Add(() => listener(true));
            onLoginFailed.Add(() => listener(false));
        }
        Login();
    }

    public void TryLogout(Action? listener)
    {
        if (listener is not null) onLogout.Add(listener);
        Logout();
    }

    protected abstract void Login();

    protected abstract void Logout();

    /// <summary>May be called from any thread.</summary>
    /// <param name="id">The player's id there, an empty one when he isn't signed in, none when he gave up.</param>
    protected void OnLogin(string? id) => BehaviourManager.FixedOnceUpdate += () =>
    {
        Cancelled = id is null;
        id ??= "";
        LastLogin = id.Length > 0 ? platform : null;
        if (id.Length > 0) Account.SetSocialID(platform, id);
        (id.Length > 0 ? onLoginSuccess : onLoginFailed).Raise();
        onLoginSuccess.ClearAdded();
        onLoginFailed.ClearAdded();
    };

    /// <summary>May be called from any thread.</summary>
    protected void OnLogout() => BehaviourManager.FixedOnceUpdate += () =>
    {
        onLogout.Raise();
        onLogout.ClearAdded();
    };

    protected override void OnCreated()
    {
        if (!Socials.TryAdd(platform, this))
            throw new InvalidOperationException(
                $"{Socials[platform]} signs in with {platform} already. Take out {this}.");
    }

    protected override void OnDestroyed()
    {
        if (Socials.GetValueOrDefault(platform) == this) Socials.Remove(platform);
    }

    internal static void Reset()
    {
        Socials.Clear();
        LastLogin = null;
        Service = new LocalSignIn();
    }
}
