namespace Brix;

/// <summary>What the device offers to sign a player in with an account that he has elsewhere.</summary>
public interface ISignIn
{
    /// <summary>Asks the player for his account.</summary>
    /// <param name="answer">
    /// Called once, on any thread, with the account's id; with an empty one when it failed, with none when he gave up.
    /// </param>
    void SignIn(PlatformLogin platform, Action<string?> answer);

    void SignOut(PlatformLogin platform);
}
