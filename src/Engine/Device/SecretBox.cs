using System.Security.Cryptography;
using System.Text;

namespace Engine;

/// <summary>Locks small texts, such as a password, with the key that this device keeps for the program.</summary>
public static class SecretBox
{
    internal const int KeySize = 32;

    private const string Prefix = "locked:";
    private const int NonceSize = 12, TagSize = 16;

    public static bool IsLocked(string text) => text.StartsWith(Prefix, StringComparison.Ordinal);

    /// <summary>Nothing while the device withholds its key: a new one would take the place of that for good.</summary>
    public static string? Lock(string text)
    {
        if (KeptOrNewKey() is not { } key) return null;
        byte[] plain = Encoding.UTF8.GetBytes(text), box = new byte[NonceSize + TagSize + plain.Length];
        Span<byte> nonce = box.AsSpan(0, NonceSize);
        RandomNumberGenerator.Fill(nonce);
        using var aes = new AesGcm(key, TagSize);
        aes.Encrypt(nonce, plain, box.AsSpan(NonceSize + TagSize), box.AsSpan(NonceSize, TagSize));
        return Prefix + Convert.ToBase64String(box);
    }

    /// <summary>The text again; empty when it was locked with another key or is damaged.</summary>
    public static string Open(string locked)
    {
        if (!IsLocked(locked)) return "";
        try
        {
            byte[] box = Convert.FromBase64String(locked[Prefix.Length..]),
                plain = new byte[box.Length - NonceSize - TagSize];
            using var aes = new AesGcm(DeviceServices.Keys.Read(out _) ?? throw new CryptographicException(), TagSize);
            aes.Decrypt(
                box.AsSpan(0, NonceSize), box.AsSpan(NonceSize + TagSize), box.AsSpan(NonceSize, TagSize), plain);
            return Encoding.UTF8.GetString(plain);
        }
        catch (Exception fault)
            when (fault is FormatException or CryptographicException or OverflowException or ArgumentException)
        {
            Log.Warn("A secret of this device can't be opened: its key is locked away or has changed.");
            return "";
        }
    }

    private static byte[]? KeptOrNewKey()
    {
        if (DeviceServices.Keys.Read(out bool withheld) is { } kept) return kept;
        if (withheld) return null;
        byte[] made = RandomNumberGenerator.GetBytes(KeySize);
        DeviceServices.Keys.Write(made);
        return made;
    }
}
