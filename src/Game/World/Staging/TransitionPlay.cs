using Engine;

namespace Brix.Q5;

/// <summary>Hides a change of the scene behind a fade, which stays dark until <see cref="Fade"/>.</summary>
public sealed class TransitionPlay : Component
{
    private Action? onFadeEnd;
    private FadeInOut? fade;

    public sealed record Transition(string fadeName)
    {
        /// <summary>The screen is dark: rearrange now, then call <see cref="Fade"/>.</summary>
        public SceneEvent onReady { get; } = new();

        /// <summary>The screen is clear again.</summary>
        public SceneEvent onFadeEnd { get; } = new();
    }

    public required List<Transition> transitions { get; init; }

    /// <summary>Takes the place of a transition that has not been faded back.</summary>
    public void Play(int index)
    {
        Transition transition = transitions[index];
        fade = FadeInOut.GetFade(transition.fadeName)
            ?? throw new InvalidOperationException(
                $"{this} needs the fade \"{transition.fadeName}\". Add it to the scene.");
        fade.FadeOut(
            () => BehaviourManager.AddEvent(BehaviourManager.Mode.Frame, Ready, once: true), immediately: false);
        onFadeEnd = transition.onFadeEnd.Raise;

        void Ready(float _)
        {
            if (Alive) transition.onReady.Raise();
        }
    }

    public void Fade()
    {
        FadeInOut? running = fade;
        Action? ended = onFadeEnd;
        fade = null;
        onFadeEnd = null;
        running?.FadeIn(ended, immediately: false);
    }
}
