using System.Runtime.Versioning;
using System.Security.Cryptography;

namespace Engine;

/// <summary>That of Windows, which opens when the player signs in there.</summary>
[SupportedOSPlatform("windows")]
internal sealed class DataProtection : IDataProtection
{
    public byte[] Protect(byte[] plain) => ProtectedData.Protect(plain, null, DataProtectionScope.CurrentUser);

    public byte[] Unprotect(byte[] locked) => ProtectedData.Unprotect(locked, null, DataProtectionScope.CurrentUser);
}
