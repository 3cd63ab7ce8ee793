namespace Engine;

/// <summary>One of the game's sound channels. The mixer does the work, as soon as there is one.</summary>
public sealed class AudioSource : IAudioSource
{
    private static readonly Random chance = new(1);
    private bool playing;

    public bool Enabled
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (!value) Stop();
        }
    } = true;

    public bool Mute { get; set; }

    public float Volume { get; set => field = Math.Clamp(value, 0, 1); } = 1;

    public SoundClip? Clip
    {
        get;
        set
        {
            if (field == value) return;
            if (playing) Stop();
            field = value;
        }
    }

    /// <summary>The channel whose volume, muting and switch hold for this one too.</summary>
    internal AudioSource? Leader { get; init; }

    /// <summary>How loud it is to be, all settings taken together. Read by the mixer's thread.</summary>
    internal float Level => Enabled && !Mute ? Volume * (Leader?.Level ?? 1) : 0;

    /// <summary>The level at the end of the block that was mixed last.</summary>
    internal float Heard { get; set; }

    public void Play()
    {
        if (Clip is null || !Enabled) return;
        playing = true;
        Audio.Mixer?.Repeat(this, Clip, Clip.Take(1, chance));
    }

    public void Stop()
    {
        playing = false;
        Audio.Mixer?.Stop(this);
    }

    public void PlayOnce(SoundClip? clip, int step = 1)
    {
        if (clip is null || !Enabled || Leader is { Enabled: false } || Audio.Mixer is not { } mixer) return;
        if (Clock.RealTime - clip.Started < clip.Gap) return;
        clip.Started = Clock.RealTime;
        mixer.PlayOnce(this, clip, clip.Take(step, chance));
    }

    /// <summary>Goes on under a new mixer.</summary>
    internal void Resume()
    {
        if (playing) Play();
    }
}
