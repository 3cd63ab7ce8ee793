namespace Brix;

/// <summary>The other platform's sign-in, whose service stays signed in until it is told otherwise.</summary>
public sealed class AppleLogin : Social
{
    public AppleLogin() => platform = PlatformLogin.AppleLogin;

    protected override void Login()
    {
        if (Service is null) OnLogin("");
        else Service.SignIn(platform, OnLogin);
    }

    protected override void Logout()
    {
        Service?.SignOut(platform);
        OnLogout();
    }
}
