using System.Security.Cryptography;

namespace Brix.Host;

/// <summary>Opens the encrypted data of packets.</summary>
internal static class Packing
{
    /// <summary>The value in an encrypted text, null when it was made with another key.</summary>
    public static object? Open(string data, byte[]? key)
    {
        if (data.Length == 0 || key is null) return null;
        string json;
        try { json = data.AESDecrypt(key); }
        catch (Exception e) when (e is CryptographicException or FormatException) { return null; }
        return Json.ToJsonObject(json);
    }
}
