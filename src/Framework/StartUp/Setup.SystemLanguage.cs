using System.Globalization;

namespace Brix;

public sealed partial class Setup
{
    private const int ChineseSimplified = 40, ChineseTraditional = 41;

    private static readonly string[] codes =
    [
        "af", "ar", "eu", "be", "bg", "ca", "zh", "cs", "da", "nl", "en", "et", "fo", "fi",
        "fr", "de", "el", "he", "hu", "is", "id", "it", "ja", "ko", "lv", "lt", "no", "pl",
        "pt", "ro", "ru", "sr", "sk", "sl", "es", "sv", "th", "tr", "uk", "vi", "zh-cn", "zh-tw",
    ];

    /// <summary>The number of the device's language; one beyond the list when it is not among them.</summary>
    public static int SystemLanguage { get; set; } = NumberOf(CultureInfo.CurrentUICulture);

    /// <summary>The code of a system language by its number; English for any unknown one.</summary>
    public static string SystemLanguageToISO(int language) =>
        (uint)language < (uint)codes.Length ? codes[language] : "en";

    internal static int NumberOf(CultureInfo culture)
    {
        string code = culture.TwoLetterISOLanguageName;
        if (code == "zh")
        {
            bool traditional = culture.Name.Contains("Hant") || culture.Name is "zh-TW" or "zh-HK" or "zh-MO";
            return traditional ? ChineseTraditional : ChineseSimplified;
        }
        int number = Array.IndexOf(codes, code switch { "nb" or "nn" => "no", "hr" or "bs" => "sr", _ => code });
        return number < 0 ? codes.Length : number;
    }
}
