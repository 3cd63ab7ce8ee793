namespace Brix;

/// <summary>The social sign-ins.</summary>
public enum PlatformLogin
{
    AppleLogin = 0,
    GoogleLogin = 1,
}
