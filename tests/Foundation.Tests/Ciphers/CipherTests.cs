/*
 * Pins the results of the AES and RSA text helpers, the scrambling of bytes with its damage check,
 * the hash, and the checks made when CipherSettings are loaded. Many expected values follow from
 * the settings that TestCiphers installs when the assembly is loaded, so changing its padding,
 * multiplier or offset breaks them.
 */
using System.Security.Cryptography;
using System.Text;

namespace Brix.Tests;

public class CipherTests
{
    private const string Id = "AAAAAAAAAAAAAAAAAAAAAA";

    [Fact]
    public void Keys_are_filled_up_from_the_settings()
    {
        // A key is filled up to 32 bytes, each free place taking the padding's character of the
        // same index: after the 22 characters of Id come those at 22 to 31.
        Assert.Equal(Id + "wxyz012345", Encoding.UTF8.GetString(Id.ToAesKey()!));
        Assert.Null("".ToAesKey());
        // Eleven syllables are 33 bytes in UTF-8, one more than a key can hold.
        Assert.Throws<ArgumentException>(() => new string('가', 11).ToAesKey());
    }

    [Fact]
    public void Texts_come_back()
    {
        byte[] key = Id.ToAesKey()!;
        foreach (string text in new[] { "", "a", "안녕하세요, 원정대", new string('x', 1000) })
        {
            string secret = text.AESEncrypt(key);
            Assert.Equal(text, secret.AESDecrypt(key));
            // The same text and key give the same secret each time.
            Assert.Equal(secret, text.AESEncrypt(key));
            Assert.True(text == "" || secret != text);
        }
        Assert.Equal("a", "a".AESEncrypt(null));
        Assert.Null("a".TryAESEncrypt([1, 2, 3]));
        Assert.ThrowsAny<CryptographicException>(() => "AAAA".AESDecrypt(key));

        using RSA rsa = RSA.Create(2048);
        Assert.Equal("열쇠", "열쇠".RSAEncrypt(rsa.ToXmlString(false)).RSADecrypt(rsa.ToXmlString(true)));
    }

    [Fact]
    public void Scrambled_data_comes_back_and_tells_damage()
    {
        byte[] key = Encoding.UTF8.GetBytes(CipherSettings.Current.DataKey),
            plain = Encoding.UTF8.GetBytes("검: {atk: 5, name: 검}");
        byte[] data = StringExtention.Encrypt(plain, -1, key);
        // Scrambling adds four bytes. Below, four bytes alone therefore decrypt to an empty array,
        // while three are too few and throw.
        Assert.Equal(plain.Length + 4, data.Length);
        Assert.Equal(plain, StringExtention.Decrypt(data, -1, key));
        // The second argument limits the length: 7 takes the first seven bytes, -1 takes all.
        Assert.Equal(plain[..7], StringExtention.Decrypt(StringExtention.Encrypt(plain, 7, key), -1, key));
        // Damages one byte at a time, the four added ones included, and mends it before going on
        // to the next.
        for (int i = 0; i < data.Length; i++)
        {
            data[i] ^= 0x10;
            Assert.Null(StringExtention.Decrypt(data, -1, key));
            data[i] ^= 0x10;
        }
        Assert.Null(StringExtention.Decrypt(data, -1, key.AsSpan(1)));
        Assert.Empty(StringExtention.Decrypt(new byte[4], -1, key)!);
        Assert.Throws<ArgumentException>(() => StringExtention.Decrypt(new byte[3], -1, key));
    }

    [Fact]
    public void The_key_goes_on_right_where_its_place_wraps()
    {
        byte[] key = [.. Enumerable.Range(1, 22).Select(i => (byte)i)];
        const int Hash = -12, Offset = 7;
        // Scrambling zeros lays bare what is mixed in: the hash's bytes in turn, lowest first,
        // with bytes of the key. The place is computed as an unsigned number: -12 + 7 is
        // 4294967291, which modulo 22 is 21. The places run 21, 0, 1, 2, 3, and at the sixth byte
        // the sum reaches zero and they start at 0 again.
        byte[] data = StringExtention.Encrypt(new byte[40], Hash, -1, key);
        for (int i = 0; i < 40; i++)
            Assert.Equal((byte)((Hash >> i % 4 * 8) ^ key[unchecked((uint)(Hash + i + Offset)) % 22]), data[i]);
    }

    /// <summary>
    /// Every further byte is XORed in after multiplying by 31, and the length 3 leaves out the d:
    /// 97 * 31 ^ 98 = 3037, then 3037 * 31 ^ 99 = 94112.
    /// </summary>
    [Fact]
    public void The_hash_is_fixed() =>
        Assert.Equal((('a' * 31 ^ 'b') * 31) ^ 'c', StringExtention.ComputerHash("abcd"u8, 3));

    [Fact]
    public void Settings_are_read_and_checked()
    {
        const string Good = """{"Padding":"abcdefghijklmnopqrstuvwxyz0123456789","InitialVector":"AAAAAAAAAAAAAAAAAAAAAA==","DataKey":"k","HashMultiplier":31,"KeyOffset":7}""";
        Assert.Equal("k", Load(Good).DataKey);
        Assert.Equal(22, CipherSettings.Load(Path.Combine(AppContext.BaseDirectory, "ciphers.json")).DataKey.Length);
        Assert.Throws<InvalidDataException>(() => Load(Good.Replace("31", "32")));
        // The shortened vector decodes to 3 bytes where the good one has 16.
        Assert.Throws<InvalidDataException>(() => Load(Good.Replace("AAAAAAAAAAAAAAAAAAAAAA==", "AAAA")));
        Assert.ThrowsAny<Exception>(() => Load("{}"));
    }

    private static CipherSettings Load(string json) =>
        CipherSettings.Load(new MemoryStream(Encoding.UTF8.GetBytes(json)));
}
