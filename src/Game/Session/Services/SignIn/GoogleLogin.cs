namespace Brix;

/// <summary>Keeps only the player's id: after a success it signs out there at once.</summary>
public sealed class GoogleLogin : Social
{
    public GoogleLogin() => platform = PlatformLogin.GoogleLogin;

    public override void Login() => PlatformServices.SignIn.Login(platform, id =>
    {
        OnLogin(id);
        if (!string.IsNullOrEmpty(id)) Logout();
    });
}
