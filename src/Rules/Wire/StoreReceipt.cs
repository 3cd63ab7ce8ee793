using System.Security.Cryptography;
using System.Text;

namespace Brix.Server;

/// <summary>
/// Receipts of the local stand-in for a store. The server books only purchases with a receipt for that very product and
/// transaction.
/// </summary>
public static class StoreReceipt
{
    public static string Sign(string product, string transaction) => Convert.ToBase64String(HMACSHA256.HashData(
        Encoding.UTF8.GetBytes(CipherSettings.Current.DataKey), Encoding.UTF8.GetBytes(product + '\n' + transaction)));

    public static bool IsValid(string receipt, string product, string transaction) =>
        CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(receipt),
            Encoding.UTF8.GetBytes(Sign(product, transaction)));
}
