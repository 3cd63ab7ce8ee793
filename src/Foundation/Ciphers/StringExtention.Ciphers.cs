using System.Diagnostics.CodeAnalysis;
using System.Security.Cryptography;
using System.Text;

namespace Brix;

public static partial class StringExtention
{
    private const int AesKeySize = 32;

    /// <summary>The text's bytes, filled up to 32 from the settings; none for an empty text.</summary>
    public static byte[]? ToAesKey(this string? text)
    {
        if (string.IsNullOrEmpty(text)) return null;
        int length = Encoding.UTF8.GetByteCount(text);
        if (length > AesKeySize)
            throw new ArgumentException(
                $"An AES key text may have {AesKeySize} bytes, this one has {length}.", nameof(text));
        byte[] key = Encoding.UTF8.GetBytes(CipherSettings.Current.Padding)[..AesKeySize];
        Encoding.UTF8.GetBytes(text, key);
        return key;
    }

    /// <summary>Base64 of the encrypted text. Without a key, or with nothing to encrypt, the text itself.</summary>
    [return: NotNullIfNotNull(nameof(text))]
    public static string? AESEncrypt(this string? text, byte[]? key)
    {
        if (key == null || string.IsNullOrEmpty(text)) return text;
        using Aes aes = Aes.Create();
        aes.Key = key;
        return Convert.ToBase64String(aes.EncryptCbc(Encoding.UTF8.GetBytes(text),
            CipherSettings.Current.InitialVector));
    }

    /// <summary>As <see cref="AESEncrypt"/>, but null when it fails.</summary>
    public static string? TryAESEncrypt(this string? text, byte[]? key)
    {
        try
        {
            return AESEncrypt(text, key);
        }
        catch (Exception e) when (e is CryptographicException or ArgumentException or InvalidOperationException)
        {
            return null;
        }
    }

    [return: NotNullIfNotNull(nameof(text))]
    public static string? AESDecrypt(this string? text, byte[]? key)
    {
        if (key == null || string.IsNullOrEmpty(text)) return text;
        using Aes aes = Aes.Create();
        aes.Key = key;
        return Encoding.UTF8.GetString(aes.DecryptCbc(Convert.FromBase64String(text),
            CipherSettings.Current.InitialVector));
    }

    /// <summary>Takes the public key as XML text.</summary>
    public static string RSAEncrypt(this string text, string publicKey)
    {
        using RSA rsa = RSA.Create();
        rsa.FromXmlString(publicKey);
        return Convert.ToBase64String(rsa.Encrypt(Encoding.UTF8.GetBytes(text), RSAEncryptionPadding.Pkcs1));
    }

    /// <summary>Takes the private key as XML text.</summary>
    public static string RSADecrypt(this string text, string privateKey)
    {
        using RSA rsa = RSA.Create();
        rsa.FromXmlString(privateKey);
        return Encoding.UTF8.GetString(rsa.Decrypt(Convert.FromBase64String(text), RSAEncryptionPadding.Pkcs1));
    }
}
