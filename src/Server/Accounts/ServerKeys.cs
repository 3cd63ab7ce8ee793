using System.Security.Cryptography;

namespace Brix.Host;

/// <summary>The keys that this server made for itself at its first start.</summary>
internal sealed class ServerKeys
{
    private const int KeyBits = 2048;

    private readonly RSA rsa = RSA.Create();
    private readonly string chat;

    public ServerKeys(Database database)
    {
        rsa.FromXmlString(Get(database, "rsa", () =>
        {
            using RSA made = RSA.Create(KeyBits);
            return made.ToXmlString(includePrivateParameters: true);
        }));
        chat = Get(database, "chat", Secrets.New);
        PublicKey = rsa.ToXmlString(includePrivateParameters: false);
    }

    /// <summary>Whether the text is a key that opens what it locks.</summary>
    public static bool Works(string text)
    {
        byte[] word = [1, 2, 3];
        using var key = RSA.Create();
        key.FromXmlString(text);
        return key.Decrypt(key.Encrypt(word, RSAEncryptionPadding.Pkcs1), RSAEncryptionPadding.Pkcs1)
            .AsSpan().SequenceEqual(word);
    }

    /// <summary>The key that devices encrypt for this server with, as XML text.</summary>
    public string PublicKey { get; }

    /// <summary>
    /// The text that a device encrypted. All failures look alike: they must not tell an attacker anything.
    /// </summary>
    public string Decrypt(string text)
    {
        try
        {
            return System.Text.Encoding.UTF8.GetString(
                rsa.Decrypt(Convert.FromBase64String(text), RSAEncryptionPadding.Pkcs1));
        }
        catch (Exception e) when (e is CryptographicException or FormatException)
        {
            throw new Refusal("이 서버의 열쇠로 잠근 요청이 아닙니다.");
        }
    }

    /// <summary>Proves to the chat host who joins.</summary>
    public string ChatTicket(string account) => Secrets.Ticket(chat, account);

    private static string Get(Database database, string name, Func<string> make)
    {
        if (database.Read("SELECT value FROM keys WHERE name = ?1", name) is [[string known]]) return known;
        string made = make();
        database.Save([new("INSERT INTO keys VALUES (?1, ?2)", name, made)]).GetAwaiter().GetResult();
        return made;
    }
}
