using System.Security.Cryptography;
using System.Text;

namespace Brix;

/// <summary>The id under which an advert provider knows this device as one that tests.</summary>
public static class TestDeviceUtility
{
    public static string GetTestDeviceId() => CalculateMD5Hash(GetAndroidId()).ToUpperInvariant();

    public static string GetAndroidId() => Account.DeviceUniqueIdentifier;

    /// <summary>Providers want this digest; it protects nothing.</summary>
    public static string CalculateMD5Hash(string text) => Convert.ToHexStringLower(MD5.HashData(GetASCIIBytes(text)));

    /// <summary>One byte for each character; "?" for those that aren't ASCII.</summary>
    public static byte[] GetASCIIBytes(string text) => Encoding.ASCII.GetBytes(text);
}
