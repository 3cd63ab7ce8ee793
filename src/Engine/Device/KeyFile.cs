/*
 * Stores the key as raw bytes in the player's folder and turns failed access into results that
 * KeyRing can act on.
 */
namespace Engine;

/// <summary>The key in a file that only the player can read, for desktops without a secret service.</summary>
internal sealed class KeyFile : IKeyStore
{
    private static string File => PlayerFolder.File("key");

    public byte[]? Read(out bool withheld)
    {
        withheld = false;
        try
        {
            // A file of another length counts as no key, with withheld still false.
            return SafeFile.Read(File, bytes => bytes.Length == SecretBox.KeySize ? bytes : null);
        }
        catch (IOException fault)
        {
            Log.Warn(fault.Message);
            // Sets a failed read apart from a missing key, so KeyRing doesn't go on to the
            // system's store.
            withheld = true;
            return null;
        }
    }

    public bool Write(byte[] key)
    {
        try
        {
            SafeFile.Write(File, key, secret: true);
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The device's key can't be kept: {fault.Message}");
            return false;
        }
    }
}
