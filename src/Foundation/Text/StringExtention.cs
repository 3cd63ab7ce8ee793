using System.Text;

namespace Brix;

/// <summary>
/// What the game does with texts: short ids, ciphers, numbers, cached keys and names, paths and countdowns.
/// </summary>
public static partial class StringExtention
{
    /// <summary>A short id: the 22 characters of the GUID's Base64 text, with "=" and "-" for "/" and "+".</summary>
    public static string ToBase64(this Guid guid) =>
        Convert.ToBase64String(guid.ToByteArray())[..22].Replace('/', '=').Replace('+', '-');

    public static Guid ToGuid(this string id) =>
        new(Convert.FromBase64String(id.Replace('=', '/').Replace('-', '+') + "=="));

    /// <summary>
    /// The text with its loose jamo joined to syllables, as all texts are compared. Half a character outside the basic
    /// plane can't be normalised and is replaced.
    /// </summary>
    public static string Composed(this string text) =>
        Encoding.UTF8.GetString(Encoding.UTF8.GetBytes(text)).Normalize();
}
