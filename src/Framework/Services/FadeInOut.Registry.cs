using Engine;

namespace Brix;

public sealed partial class FadeInOut
{
    private const string Default = "";

    /// <summary>All fades by the names of their objects; the default one under the empty text as well.</summary>
    public static Dictionary<string, FadeInOut> Fades { get; } = new(StringComparer.Ordinal);

    public static FadeInOut? GetFade(string name) => Fades.GetValueOrDefault(name).OrNull();

    /// <summary>
    /// Covers the screen. Where there is no such fade it is over at once, so that nobody waits for ever.
    /// </summary>
    public static void FadeOut(string key, Action? onFinishOnce = null, bool immediately = false)
    {
        if (GetFade(key) is { } fade) fade.FadeOut(onFinishOnce, immediately);
        else onFinishOnce?.Invoke();
    }

    /// <summary>Uncovers the screen, after a fade-out that is still running.</summary>
    public static void FadeIn(string key, Action? onFinishOnce = null, bool immediately = false)
    {
        if (GetFade(key) is { } fade) fade.FadeIn(onFinishOnce, immediately);
        else onFinishOnce?.Invoke();
    }

    protected override void OnCreated()
    {
        Object.Active = false;
        if (GetFade(Object.Name) is { } other)
            throw new InvalidOperationException(
                $"{Object.Path} has the name of {other.Object.Path}, which is a fade already. Give each its own.");
        if (Fades.Count == 0) Fades[Default] = this;
        Fades[Object.Name] = this;
    }

    protected override void OnDestroyed()
    {
        if (Fades.TryGetValue(Default, out FadeInOut? first) && (first == this || !first.Alive()))
            Fades.Remove(Default);
        if (Fades.GetValueOrDefault(Object.Name) == this) Fades.Remove(Object.Name);
    }

    internal static void Reset() => Fades.Clear();
}
