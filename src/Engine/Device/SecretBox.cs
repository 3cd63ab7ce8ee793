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

    public static string Lock(string text)
    {
        byte[] plain = Encoding.UTF8.GetBytes(text), box = new byte[NonceSize + TagSize + plain.Length];
        Span<byte> nonce = box.AsSpan(0, NonceSize);
        RandomNumberGenerator.Fill(nonce);
        using var aes = new AesGcm(Key(), TagSize);
        aes.Encrypt(nonce, plain, box.AsSpan(NonceSize + TagSize), box.AsSpan(NonceSize, TagSize));
        return Prefix + Convert.ToBase64String(box);
    }

    /// <summary>The text again; empty when it was locked with another key or is damaged.</summary>
    public static string Open(string locked)
    {
        if (!IsLocked(locked)) return "";
        try
        {
            byte[] box = Convert.FromBase64String(locked[Prefix.Length..]), plain = new byte[box.Length - NonceSize - TagSize];
            using var aes = new AesGcm(Key(), TagSize);
            aes.Decrypt(box.AsSpan(0, NonceSize), box.AsSpan(NonceSize + TagSize), box.AsSpan(NonceSize, TagSize), plain);
            return Encoding.UTF8.GetString(plain);
        }
        catch (Exception fault) when (fault is FormatException or CryptographicException or OverflowException or ArgumentException)
        {
            Log.Warn("A secret of this device can't be opened any more: its key has changed.");
            return "";
        }
    }

    private static byte[] Key()
    {
        if (DeviceServices.Keys.Read() is { } kept) return kept;
        byte[] made = RandomNumberGenerator.GetBytes(KeySize);
        DeviceServices.Keys.Write(made);
        return made;
    }
}
