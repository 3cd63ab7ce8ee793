using Engine;

namespace Brix;

/// <summary>Lets a part grow for a moment and settle again: how a step up is seen.</summary>
public sealed class Swell : Component
{
    private const float Seconds = .24f, Most = .22f;

    private float left;

    /// <summary>Nothing is seen or heard of a part that doesn't show.</summary>
    public static void Play(SceneObject part, string? sound = null)
    {
        if (!part.IsSwitchedOn) return;
        (part.Get<Swell>() ?? part.Add<Swell>()).left = 1;
        if (sound is null) return;
        Audio.Play(sound);
        Audio.Announce();
    }

    protected override void OnLateFrame(float delta)
    {
        if (left > 0) Show(MathF.Max(0, left - Clock.UnscaledDelta / Seconds));
    }

    protected override void OnDisabled() => Show(0);

    private void Show(float share)
    {
        left = share;
        Transform.LocalScale = new(1 + Most * MathF.Sin(share * share * MathF.PI));
    }
}
