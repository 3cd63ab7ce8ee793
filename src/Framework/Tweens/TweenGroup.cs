/*
 * Passes each command on to the listed tweens, in list order, through Each, which skips those that
 * are no longer alive. The tweens keep their own time and direction; the group holds only the list
 * and whether enabling it plays them from 0.
 */
using Engine;

namespace Brix;

/// <summary>Drives several tweens as one.</summary>
public class TweenGroup : Component
{
    public bool playAutomatically { get; set; } = true;
    public List<ITween> tweens { get; set; } = [];

    public bool PlayAutomatically => playAutomatically;
    public IReadOnlyList<ITween> Tweens => tweens;

    public void PlayForward(float position) => Each(position, static (tween, p) => tween.PlayForward(p));
    public void PlayReserve(float position) => Each(position, static (tween, p) => tween.PlayReserve(p));
    public void Play(bool forward) => Each(forward, static (tween, f) => tween.Play(f));
    public void Toggle() => Each(0, static (tween, _) => tween.Toggle());
    /// <summary>
    /// Disabling leaves a tween's position as it is, so a later Play goes on from there.
    /// </summary>
    public void Stop() => Each(0, static (tween, _) => tween.Enabled = false);
    public void SetNormalizedPosition(float position) =>
        Each(position, static (tween, p) => tween.NormalizedPosition = p);
    public void Evaluate(float position) => Each(position, static (tween, p) => tween.Evaluate(p));

    protected override void OnEnabled()
    {
        if (playAutomatically) PlayForward(0);
    }

    private void Each<T>(T value, Action<ITween, T> action)
    {
        // The action must not add or remove tweens here, since changing the list during foreach
        // throws.
        foreach (ITween tween in tweens)
        {
            if (Engine.Exists.Alive(tween)) action(tween, value);
        }
    }
}
