using Engine;

namespace Brix.Kit;

/// <summary>
/// Leads something of the interface from one look to another, in real time: it goes on while the game stands still.
/// </summary>
public sealed class Passage : Component
{
    private Routine? running;

    /// <summary>
    /// Shows the way from 0 to 1, beginning now. It takes the place of one under way, which then never ends.
    /// </summary>
    public void Play(float milliseconds, Easing easing, Action<float> show, Action? ended = null)
    {
        Stop(running);
        running = Run(Steps(milliseconds / 1000, easing, show, ended));
    }

    private static IEnumerator<Wait?> Steps(float seconds, Easing easing, Action<float> show, Action? ended)
    {
        show(0);
        for (float time = 0; time < seconds;)
        {
            yield return null;
            time += Clock.UnscaledDelta;
            show(easing.At(time / seconds));
        }
        ended?.Invoke();
    }
}
