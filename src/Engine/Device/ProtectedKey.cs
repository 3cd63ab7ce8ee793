using System.Security.Cryptography;

namespace Engine;

/// <summary>Locks bytes so that only the same user of the same machine can open them.</summary>
internal interface IDataProtection
{
    byte[] Protect(byte[] plain);

    /// <exception cref="CryptographicException">They are somebody else's, or damaged.</exception>
    byte[] Unprotect(byte[] locked);
}

/// <summary>The key in a file that the system has locked for the player.</summary>
internal sealed class ProtectedKey(IDataProtection protection) : IKeyStore
{
    private static string File => PlayerFolder.File("key.locked");

    public byte[]? Read(out bool withheld)
    {
        withheld = false;
        try
        {
            return SafeFile.Read(File, bytes => bytes) is { } locked ? protection.Unprotect(locked) : null;
        }
        catch (Exception fault) when (fault is CryptographicException or IOException)
        {
            Log.Warn($"The device's key can't be opened: {fault.Message}");
            // One that came with a backup from another Windows never opens again.
            withheld = fault is IOException;
            return null;
        }
    }

    public bool Write(byte[] key)
    {
        try
        {
            SafeFile.Write(File, protection.Protect(key), secret: true);
            return true;
        }
        catch (Exception fault) when (fault is CryptographicException or IOException or UnauthorizedAccessException)
        {
            Log.Warn($"The device's key can't be locked: {fault.Message}");
            return false;
        }
    }
}
