/*
 * Plays the consent flow and keeps its outcome in Preferences under CurrentGdpr's keys, from which
 * Status is worked out. Update has to come first, since Status is Unknown until then.
 * LoadAndShowFormIfRequired asks only while an answer is required, whereas LoadForm hands out the
 * form even after one was given. The callbacks get null for success and a text when the form was
 * closed unanswered.
 */
using System.Globalization;
using Brix.Kit;
using Engine;
using static Brix.StandInPanel;

namespace Brix;

/// <summary>
/// Stands in for a consent service: it asks where the law of the device's country wants it, and writes the answers
/// down as such services do.
/// </summary>
public sealed class LocalConsent : IConsent
{
    private const string Service = "동의", AllPurposes = "1111111111", PlainAds = "0100001011", None = "0000000000";

    private static readonly string[] countries =
    [
        "AT", "BE", "BG", "HR", "CY", "CZ", "DK", "EE", "FI", "FR", "DE", "GR", "HU", "IE", "IT", "LV",
        "LT", "LU", "MT", "NL", "PL", "PT", "RO", "SK", "SI", "ES", "SE", "IS", "LI", "NO", "GB", "CH",
    ];

    private bool isUpdated;

    /// <summary>Whether the player's country has such a law.</summary>
    public bool Applies { get; init; } = Array.IndexOf(countries, Country()) >= 0;

    /// <summary>
    /// The order matters: answers kept from an earlier run don't count before Update, and where no
    /// such law applies no answer is looked for.
    /// </summary>
    public ConsentStatus Status =>
        !isUpdated ? ConsentStatus.Unknown
        : !Applies ? ConsentStatus.NotRequired
        : Preferences.Has(CurrentGdpr.PurposeConsents) ? ConsentStatus.Obtained : ConsentStatus.Required;

    public bool IsFormAvailable => Applies;

    public bool CanRequestAds => Status is ConsentStatus.NotRequired or ConsentStatus.Obtained;

    public void Update(Action<string?> updated)
    {
        isUpdated = true;
        Preferences.Set(CurrentGdpr.Applies, Applies ? 1 : 0);
        updated(null);
    }

    public void LoadAndShowFormIfRequired(Action<string?> dismissed)
    {
        if (Status == ConsentStatus.Required) Show(dismissed);
        else dismissed(null);
    }

    public void LoadForm(Action<Action<Action<string?>>?> loaded) => loaded(Applies ? Show : null);

    /// <summary>
    /// Only the answers go. Applies and isUpdated stay, so after an Update, where the law applies,
    /// Status falls back from Obtained to Required and the form is due again.
    /// </summary>
    public void Reset()
    {
        foreach (string key in (ReadOnlySpan<string>)
            [
                CurrentGdpr.PurposeConsents, CurrentGdpr.PurposeInterests,
                CurrentGdpr.VendorConsents, CurrentGdpr.VendorInterests,
            ])
            Preferences.Delete(key);
        Preferences.Save();
    }

    private static void Show(Action<string?> closed)
    {
        SceneObject question = Parts.Heading(Say(Service, "질문")).Heavy(false).Center();
        Ask(Service, Parts.Column(Look.Space.Gap, question, Note(Service)),
            () => closed("The form was closed without an answer."),
            Choice("모두", AllPurposes), Choice("기본", PlainAds), Choice("싫어요", None));

        Answer Choice(string name, string purposes) => new(Say(Service, name), () =>
        {
            // A string as long as the vendor's number, in which only the last digit can be set: a
            // Vendor of 4 would give "0001", or "0000" when the player refused all purposes.
            string vendors = new string('0', CurrentGdpr.Vendor - 1) + (purposes == None ? '0' : '1');
            Preferences.Set(CurrentGdpr.PurposeConsents, purposes);
            Preferences.Set(CurrentGdpr.PurposeInterests, purposes);
            Preferences.Set(CurrentGdpr.VendorConsents, vendors);
            Preferences.Set(CurrentGdpr.VendorInterests, vendors);
            Preferences.Save();
            closed(null);
        });
    }

    private static string Country()
    {
        string culture = CultureInfo.InstalledUICulture.Name;
        // Takes what follows the last "-": "de-DE" gives "DE", "zh-Hans-CN" gives "CN", and a bare
        // "de" gives "", which matches no country.
        return culture.LastIndexOf('-') is > 0 and var line ? culture[(line + 1)..] : "";
    }
}
