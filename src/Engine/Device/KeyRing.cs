namespace Engine;

/// <summary>
/// Keeps the key where the player's system keeps secrets. Where it keeps none, the file does, and goes on doing it.
/// </summary>
internal sealed class KeyRing(IKeyStore system, IKeyStore file) : IKeyStore
{
    public static IKeyStore OfSystem() =>
        OperatingSystem.IsWindows() ? new ProtectedKey(new DataProtection())
        : OperatingSystem.IsMacOS() ? new Keychain(Keychain.Run)
        : new SecretService();

    public byte[]? Read(out bool withheld) => file.Read(out withheld) ?? (withheld ? null : system.Read(out withheld));

    public bool Write(byte[] key) => system.Write(key) || file.Write(key);
}
