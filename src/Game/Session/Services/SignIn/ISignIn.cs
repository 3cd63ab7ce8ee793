namespace Brix;

/// <summary>Accounts at somebody else's, by which a player is known on every device.</summary>
public interface ISignIn
{
    /// <summary>Has the player sign in. Calls back with his id there, or with none when he didn't; on any thread.</summary>
    void Login(PlatformLogin platform, Action<string?> answer);

    /// <summary>Forgets who signed in, so that the next time another account can be chosen.</summary>
    void Logout(PlatformLogin platform);
}
