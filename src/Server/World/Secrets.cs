using System.Security.Cryptography;
using System.Text;

namespace Brix.Host;

/// <summary>Random words and their hashes.</summary>
internal static class Secrets
{
    public static string New() => Guid.NewGuid().ToBase64();

    /// <summary>Enough for random words, which can't be guessed from it.</summary>
    public static string Hash(string word) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(word)));

    public static bool Same(string a, string b) =>
        CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(a), Encoding.UTF8.GetBytes(b));

    /// <summary>A word that only this server can have made for the account.</summary>
    public static string Ticket(string key, string account) =>
        Convert.ToHexString(HMACSHA256.HashData(Encoding.UTF8.GetBytes(key), Encoding.UTF8.GetBytes(account)));
}
