using Engine;

namespace Brix;

/// <summary>Effects and loops of a button, a screen or a visual effect, for its events to be bound to.</summary>
public sealed class SoundPlay : Component
{
    private static bool enableIndexPlay = true;

    [Flags]
    public enum Option { PlayOnEnable = 1, PlayLoopOnEnable = 2 }

    /// <summary>Silences what all such components play by index.</summary>
    public static bool DisableIndexPlay
    {
        get => !enableIndexPlay;
        set => enableIndexPlay = !value;
    }

    public Option option { get; set; }
    public List<SoundClip?> clips { get; set; } = [];

    public SoundClip? LoopSound => SoundManager.Instance?.LoopSound;

    public void Play(int index)
    {
        if (enableIndexPlay) Play(clips[index]);
    }

    public void PlayLoop(int index)
    {
        if (enableIndexPlay) PlayLoop(clips[index]);
    }

    public void StopLoop(int index) => StopLoop(clips[index]);

    public void Play(SoundClip? clip) => SoundManager.Instance?.SoundPlay(clip);
    public void PlayLoop(SoundClip? clip) => SoundManager.Instance?.SoundLoop(clip);
    public void StopLoop(SoundClip? clip) => SoundManager.Instance?.SoundStop(clip);

    public void MusicPlay(AssetReference asset) => SoundManager.Instance?.MusicPlay(asset);
    public void MusicPlay(string addressableName) => SoundManager.Instance?.MusicPlay(addressableName);
    public void MusicStop() => SoundManager.Instance?.MusicStop();

    protected override void OnEnabled()
    {
        if (option == 0 || clips.Count == 0) return;
        if (option.HasFlag(Option.PlayLoopOnEnable)) PlayLoop(0);
        else Play(0);
    }

    protected override void OnDisabled()
    {
        if (option.HasFlag(Option.PlayLoopOnEnable) && clips.Count > 0) StopLoop(0);
    }

    internal static void Reset() => enableIndexPlay = true;
}
