using Engine;

namespace Brix;

/// <summary>One of the social sign-ins of a scene. Answers come from any thread and are heard at the next physics step.</summary>
public abstract class Social : Component
{
    public static Dictionary<PlatformLogin, Social> Socials { get; } = [];

    /// <summary>Where the player signed in last, if he did.</summary>
    public static PlatformLogin? LastLogin { get; set; }

    public static PlatformLogin DefaultPlatform => PlatformLogin.GoogleLogin;

    public static Social? Defalut => Socials.GetValueOrDefault(DefaultPlatform);

    public PlatformLogin platform { get; set; }
    public PlatformLogin Platform => platform;

    public SceneEvent onLoginSuccess { get; } = new();
    public SceneEvent onLoginFailed { get; } = new();
    public SceneEvent onLogout { get; } = new();
    public SceneEvent OnLoginSuccess => onLoginSuccess;

    public bool IsLogined => Account.GetSocialID(platform).Length > 0;

    public abstract void Login();

    public virtual void Logout()
    {
        PlatformServices.SignIn.Logout(platform);
        OnLogout();
    }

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

    /// <param name="id">The player's id there, empty when he didn't sign in.</param>
    public void OnLogin(string? id) => BehaviourManager.FixedOnceUpdate += () =>
    {
        if (!Alive) return;
        bool isKnown = !string.IsNullOrEmpty(id);
        LastLogin = isKnown ? platform : null;
        if (isKnown) Account.SetSocialID(platform, id!);
        Tell(isKnown ? onLoginSuccess : onLoginFailed, onLoginSuccess, onLoginFailed);
    };

    public void OnLogout() => BehaviourManager.FixedOnceUpdate += () =>
    {
        if (Alive) Tell(onLogout, onLogout);
    };

    protected override void OnCreated()
    {
        if (!Socials.TryAdd(platform, this))
            throw new InvalidOperationException($"{Socials[platform].Object.Path} signs in at {platform} already. A scene has one component for each.");
    }

    protected override void OnDestroyed()
    {
        if (Socials.GetValueOrDefault(platform) == this) Socials.Remove(platform);
    }

    internal static void Reset()
    {
        Socials.Clear();
        LastLogin = null;
    }

    /// <summary>A listener that fails must not hear the next answer as well.</summary>
    private static void Tell(SceneEvent told, params ReadOnlySpan<SceneEvent> over)
    {
        try { told.Raise(); }
        finally
        {
            foreach (SceneEvent listeners in over) listeners.ClearAdded();
        }
    }
}
