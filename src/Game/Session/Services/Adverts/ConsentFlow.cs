namespace Brix;

/// <summary>
/// What is asked before the first advert. Whatever fails ends it, and then no adverts are fetched ahead.
/// </summary>
internal static class ConsentFlow
{
    public static void Run(Action allowed, Action<string>? formFailed = null)
    {
        IConsent consent = PlatformServices.Consent;
        consent.Update(fault =>
        {
            if (fault is null) consent.LoadAndShowFormIfRequired(Dismissed);
        });

        void Dismissed(string? fault)
        {
            if (fault is not null) return;
            if (CurrentGdpr.IsGDPR() && consent.IsFormAvailable) LoadForm();
            consent.LoadAndShowFormIfRequired(second =>
            {
                if (second is null && consent.CanRequestAds) allowed();
            });
        }

        void LoadForm() => consent.LoadForm(show =>
        {
            if (show is null || consent.Status != ConsentStatus.Required) return;
            show(fault =>
            {
                if (fault is null) LoadForm();
                else formFailed?.Invoke(fault);
            });
        });
    }
}
