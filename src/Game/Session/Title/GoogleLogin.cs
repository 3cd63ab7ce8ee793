namespace Brix;

/// <summary>
/// The sign-in of the default platform. Only the player's id is kept: the service's own session ends at once.
/// </summary>
public sealed class GoogleLogin : Social
{
    protected override void Login()
    {
        if (Service is null)
        {
            OnLogin("");
            return;
        }
        Service.SignIn(platform, id =>
        {
            OnLogin(id);
            if (!string.IsNullOrEmpty(id)) Logout();
        });
    }

    protected override void Logout()
    {
        Service?.SignOut(platform);
        OnLogout();
    }
}
