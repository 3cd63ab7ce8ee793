using Engine;

namespace Brix;

/// <summary>
/// A cover over the screen, known by its object's name; the first one is the default.
/// The scene plays the fading and calls <see cref="FadeOutEnd"/> and <see cref="FadeInEnd"/> when it is over.
/// </summary>
public sealed partial class FadeInOut : Component
{
    private Flags flags;

    [Flags]
    public enum Flags
    {
        FadeIn = 1,
        FadeOut = 2,
        /// <summary>The cover is up: from the start of the fade-out to the end of the fade-in.</summary>
        Fading = 4,
        /// <summary>A fade-in is held back, unless it is immediate.</summary>
        WaitFadeIn = 16,
        /// <summary>One was asked for while held back.</summary>
        ReserveFadeIn = 256,
    }

    public SceneEvent onFadeIn { get; } = new();
    public SceneEvent onFadeOut { get; } = new();
    public SceneEvent onImmediatelyIn { get; } = new();
    public SceneEvent onImmediatelyOut { get; } = new();
    public SceneEvent onFadeInEnd { get; } = new();
    public SceneEvent onFadeOutEnd { get; } = new();

    /// <summary>Whether the cover is on its way out, so that a fade-out would find it up and end at once.</summary>
    public bool IsClearing => Has(Flags.FadeIn);

    /// <summary>Holds fade-ins back; one that was asked for meanwhile starts when the hold ends.</summary>
    public bool WaitFadeIn
    {
        get => Has(Flags.WaitFadeIn);
        set
        {
            if (value == WaitFadeIn) return;
            flags ^= Flags.WaitFadeIn;
            if (value || !Has(Flags.ReserveFadeIn)) return;
            flags &= ~Flags.ReserveFadeIn;
            onFadeIn.Raise();
        }
    }

    public void FadeOut() => FadeOut(null, false);

    public void FadeOut(Action? onFinishOnce, bool immediately)
    {
        if (!Object.Active && !Fades.ContainsKey(Object.Name)) Object.Active = true;
        if (Has(Flags.FadeOut | Flags.Fading))
        {
            if (Has(Flags.FadeOut)) AddOnce(onFadeOutEnd, onFinishOnce);
            else onFinishOnce?.Invoke();
            return;
        }
        Object.Active = true;
        flags |= Flags.FadeOut | Flags.Fading;
        // An immediate one may be over within the event.
        AddOnce(onFadeOutEnd, onFinishOnce);
        (immediately ? onImmediatelyOut : onFadeOut).Raise();
    }

    public void FadeIn() => FadeIn(null, false);

    public void FadeIn(Action? onFinishOnce, bool immediately)
    {
        if (Has(Flags.FadeOut))
        {
            onFadeOutEnd.AddOnce(() => FadeIn(onFinishOnce, immediately));
            return;
        }
        if (!Has(Flags.Fading))
        {
            onFinishOnce?.Invoke();
            return;
        }
        AddOnce(onFadeInEnd, onFinishOnce);
        if (Has(Flags.FadeIn)) return;
        Object.Active = true;
        flags |= Flags.FadeIn;
        if (immediately) onImmediatelyIn.Raise();
        else if (WaitFadeIn) flags |= Flags.ReserveFadeIn;
        else onFadeIn.Raise();
    }

    public void FadeOutEnd()
    {
        flags &= ~Flags.FadeOut;
        onFadeOutEnd.Raise();
    }

    public void FadeInEnd()
    {
        flags &= ~(Flags.FadeIn | Flags.Fading);
        onFadeInEnd.Raise();
        // A listener may have begun the next fade-out.
        if (!Has(Flags.Fading)) Object.Active = false;
    }

    /// <summary>Uncovers a covered screen and covers a clear one; while it fades, nothing.</summary>
    public void Toggle()
    {
        if (flags == Flags.Fading) FadeIn();
        else if (flags == 0) FadeOut();
    }

    private bool Has(Flags any) => (flags & any) != 0;

    private static void AddOnce(SceneEvent target, Action? listener)
    {
        if (listener is not null) target.AddOnce(listener);
    }
}
