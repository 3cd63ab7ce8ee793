namespace Engine;

/// <summary>Something that sounds, and can be made louder, softer or silent.</summary>
public interface IAudioSource
{
    /// <summary>Switched off it falls silent, and starts nothing until it is switched on again.</summary>
    bool Enabled { get; set; }
    bool Mute { get; set; }

    /// <summary>From 0 to 1.</summary>
    float Volume { get; set; }

    /// <summary>What <see cref="Play"/> repeats.</summary>
    SoundClip? Clip { get; set; }

    /// <summary>Plays the clip over and over. Music fades in while the piece before fades out.</summary>
    void Play();
    void Stop();

    /// <summary>Plays a sound once, beside all others.</summary>
    /// <param name="step">The step of a sound that is a ladder, from 1.</param>
    void PlayOnce(SoundClip? clip, int step = 1);
}
