using Engine;

namespace Brix;

/// <summary>
/// What the player has consented to, as consent forms write it down (Transparency and Consent Framework, version 2).
/// It is read at the first question and holds for the rest of the run.
/// </summary>
public static class CurrentGdpr
{
    internal const string Applies = "IABTCF_gdprApplies",
        PurposeConsents = "IABTCF_PurposeConsents",
        VendorConsents = "IABTCF_VendorConsents",
        VendorInterests = "IABTCF_VendorLegitimateInterests",
        PurposeInterests = "IABTCF_PurposeLegitimateInterests",
        PartnerConsents = "IABTCF_AddtlConsent";

    /// <summary>The one that brings the adverts.</summary>
    internal const int Vendor = 755;

    private static readonly int[] anyAds = [2, 7, 9, 10], personalizedAds = [1, 3, 4];

    private static Answers? known;

    private sealed record Answers(
        bool IsGdprOn, string PurposeConsent, string VendorConsent,
        string VendorLi, string PurposeLi, string PartnerConsent);

    private static Answers Stored => known ??= new(
        Preferences.Int(Applies) == 1,
        Preferences.Text(PurposeConsents, ""), Preferences.Text(VendorConsents, ""),
        Preferences.Text(VendorInterests, ""), Preferences.Text(PurposeInterests, ""),
        Preferences.Text(PartnerConsents, ""));

    public static bool IsGDPR() => Stored.IsGdprOn;

    public static bool CanAdShow() => HasConsentOrLegitimateInterestFor(anyAds, Stored.PurposeConsent, Stored.PurposeLi,
        HasAttribute(Stored.VendorConsent, Vendor), HasAttribute(Stored.VendorLi, Vendor));

    public static bool CanShowPersonalizedAds() =>
        HasConsentFor(personalizedAds, Stored.PurposeConsent, HasAttribute(Stored.VendorConsent, Vendor))
        && CanAdShow();

    public static bool IsPartnerConsent(string partner) =>
        Stored.PartnerConsent.Contains(partner, StringComparison.Ordinal);

    /// <summary>Whether the text has a 1 at that place, counted from 1.</summary>
    public static bool HasAttribute(string bits, int index) =>
        index > 0 && index <= bits.Length && bits[index - 1] == '1';

    public static bool HasConsentFor(IEnumerable<int> purposes, string purposeConsent, bool hasVendorConsent) =>
        hasVendorConsent && purposes.All(purpose => HasAttribute(purposeConsent, purpose));

    public static bool HasConsentOrLegitimateInterestFor(
        IEnumerable<int> purposes, string purposeConsent, string purposeLI, bool hasVendorConsent, bool hasVendorLI) =>
        purposes.All(purpose =>
            hasVendorLI && HasAttribute(purposeLI, purpose)
            || hasVendorConsent && HasAttribute(purposeConsent, purpose));

    internal static void Reset() => known = null;
}
