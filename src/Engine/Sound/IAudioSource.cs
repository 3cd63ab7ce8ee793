namespace Engine;

/// <summary>Something that sounds, and can be made louder, softer or silent.</summary>
public interface IAudioSource
{
    bool Enabled { get; set; }
    bool Mute { get; set; }

    /// <summary>From 0 to 1.</summary>
    float Volume { get; set; }
}
