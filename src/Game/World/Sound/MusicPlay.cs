using Engine;

namespace Brix;

/// <summary>
/// The music of a screen or a scene: it plays while the component is enabled, and may give back what played before.
/// </summary>
public sealed class MusicPlay : Component
{
    private AssetReference restore;

    /// <summary>The component whose music plays.</summary>
    public static MusicPlay? Current { get; private set; }

    public bool autoRestore { get; set; }

    /// <summary>As "sound/music_board".</summary>
    public AssetReference start { get; set; }
    public List<AssetReference> musics { get; set; } = [];

    public void Play(int index) => Play(musics[index]);

    public void PlayStart() => Play(start);

    protected override void OnEnabled()
    {
        if (autoRestore) restore = SoundManager.Instance?.lastMusic ?? default;
        PlayStart();
        Current = this;
    }

    protected override void OnDisabled()
    {
        if (BehaviourManager.ApplicationQuit || Current != this) return;
        Current = null;
        Play(restore);
        restore = default;
    }

    internal static void Reset() => Current = null;

    private static void Play(AssetReference track)
    {
        if (track.HasKey) SoundManager.Instance?.MusicPlay(track);
    }
}
