/*
 * Hands the sign-in service's answer straight to the inherited OnLogin.
 */
namespace Brix;

public sealed class AppleLogin : Social
{
    public AppleLogin() => platform = PlatformLogin.AppleLogin;

    public override void Login() => PlatformServices.SignIn.Login(platform, OnLogin);
}
