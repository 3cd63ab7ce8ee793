using Engine;

namespace Brix;

/// <summary>
/// Plays on the two channels of the settings: one piece of music at a time, one loop, and effects, of which a burst
/// of the same is heard once.
/// </summary>
public sealed class SoundManager : InitializeAsset
{
    private IAudioSource soundSource = null!, musicSource = null!;
    private AssetLoad<SoundClip>? lastMusicHandle;
    private Routine? checkSounds;

    public static SoundManager? Instance { get; private set; }
    public static Dictionary<string, SoundClip> NameToSound { get; } = [];

    /// <summary>
    /// When each clip was started, in real time: buttons must sound while the game's time stands still.
    /// </summary>
    private static Dictionary<SoundClip, double> BlockClips { get; } = [];

    /// <summary>Seconds within which an effect does not start again.</summary>
    public float blockTime { get; init; } = .1f;
    public IReadOnlyList<SoundClip?> Sounds { get; init; } = [];
    public IEnumerable<string> SoundNames => Sounds.Select(clip => clip?.Key ?? "");
    public SoundClip? LoopSound => soundSource.Clip;

    /// <summary>The track that plays, if it was asked for by reference.</summary>
    public AssetReference lastMusic { get; private set; }

    /// <summary>The track that plays, if it was asked for by name.</summary>
    public string lastMusicName { get; private set; } = "";

    public override void Initialize()
    {
        Instance = this;
        musicSource = Setup.Instance?.Music?.Source ?? Audio.Music;
        soundSource = Setup.Instance?.Sound?.Source ?? Audio.Sound;
        foreach (SoundClip clip in Sounds.OfType<SoundClip>()) NameToSound[clip.Key] = clip;
        checkSounds ??= BehaviourManager.AddCoroutine(CheckSounds());
    }

    public void SoundPlay(SoundClip? clip)
    {
        if (clip is null || !soundSource.Enabled || !BlockClips.TryAdd(clip, Clock.RealTime)) return;
        soundSource.PlayOnce(clip);
    }

    public void SoundLoop(SoundClip? clip)
    {
        if (clip is null || clip == soundSource.Clip || !soundSource.Enabled) return;
        soundSource.Clip = clip;
        soundSource.Play();
    }

    public void SoundStop(SoundClip? clip)
    {
        if (clip is null || clip != soundSource.Clip) return;
        soundSource.Stop();
        soundSource.Clip = null;
    }

    public void MusicPlay(AssetReference asset)
    {
        if (asset == lastMusic) return;
        MusicStop();
        lastMusic = asset;
        Start(Load(asset));
    }

    public void MusicPlay(string addressableName)
    {
        if (addressableName == lastMusicName) return;
        MusicStop();
        lastMusicName = addressableName;
        Start(Load(addressableName));
    }

    public void MusicPlay(SoundClip? clip)
    {
        if (clip == musicSource.Clip) return;
        MusicStop();
        Start(clip);
    }

    public void MusicStop()
    {
        musicSource.Stop();
        musicSource.Clip = null;
        lastMusicHandle?.Release();
        lastMusic = default;
        lastMusicName = "";
        lastMusicHandle = null;
    }

    internal static void Reset()
    {
        Instance = null;
        NameToSound.Clear();
        BlockClips.Clear();
    }

    /// <summary>A track that is missing has been logged, and is silence.</summary>
    private SoundClip? Load(AssetReference track)
    {
        lastMusicHandle = track.Load<SoundClip>();
        return lastMusicHandle.Failed ? null : lastMusicHandle.Wait();
    }

    private void Start(SoundClip? clip)
    {
        musicSource.Clip = clip;
        musicSource.Play();
    }

    private IEnumerator<Wait?> CheckSounds()
    {
        while (true)
        {
            yield return null;
            foreach ((SoundClip clip, double started) in BlockClips)
                if (blockTime < Clock.RealTime - started) BlockClips.Remove(clip);
        }
    }
}
