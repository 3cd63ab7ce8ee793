using Engine;

namespace Brix;

/// <summary>
/// The story before the first game. Its music and its sounds are silent where the player has muted them.
/// </summary>
public sealed class Intro : Component
{
    /// <summary>What the title does when the story ends.</summary>
    public const string EndAction = "인트로종료";

    private Timeline? director;

    public IAudioSource? music { get; set; }
    public IAudioSource? sound { get; set; }

    /// <summary>Shows the story at that second.</summary>
    public void SetPosition(float time)
    {
        if (director is null) return;
        director.Time = time;
        director.Evaluate();
    }

    public void Close() => Scenes.Find("/Title")?.Get<KeyAction>()?.Action(EndAction);

    protected override void OnCreated()
    {
        director = Object.Get<Timeline>();
        if (music is not null && SetupBehaviour.MuteMusic) music.Mute = true;
        if (sound is not null && SetupBehaviour.MuteSound) sound.Mute = true;
    }
}
