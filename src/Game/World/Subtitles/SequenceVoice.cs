using Engine;

namespace Brix;

/// <summary>The voices of a row of subtitles. It holds the one that is heard, and loads the next ahead.</summary>
public sealed class SequenceVoice
{
    private const int None = -1;

    private readonly IAudioSource audio;

    /// <summary>A load that is released before it is complete brings no clip.</summary>
    private AssetLoad<SoundClip>?[] assets = [];
    private ListObject? list;
    private int lastIndex = None;

    /// <param name="list">For each subtitle an address, a path through a "Resources" folder, or the empty text.</param>
    public SequenceVoice(IAudioSource audio, ListObject? list)
    {
        this.audio = audio;
        this.list = list;
        if (list is null) return;
        assets = new AssetLoad<SoundClip>?[list.Count];
        LoadVoice(0);
    }

    public void LoadVoice(int index)
    {
        if (list?.String(index, "") is not { Length: > 0 } path) return;
        string address = path.Contains("/Resources", StringComparison.Ordinal) ? path.AssetPath2ResourcePath() : path;
        assets[index] ??= new AssetReference(address).Load<SoundClip>();
    }

    /// <summary>Starts a voice, once however often it is asked for in a row.</summary>
    public void Play(int index)
    {
        if (index == lastIndex) return;
        Release(lastIndex);
        lastIndex = index;
        LoadVoice(index);
        if (Has(index) && assets[index] is { Failed: false } load) audio.PlayOnce(load.Wait());
        LoadVoice(index + 1);
    }

    public void Release(int index)
    {
        if (!Has(index)) return;
        assets[index]?.Release();
        assets[index] = null;
    }

    public void ReleaseLast()
    {
        Release(lastIndex);
        lastIndex = None;
    }

    public void Release()
    {
        for (int i = 0; i < assets.Length; i++) Release(i);
        assets = [];
        list = null;
        lastIndex = None;
    }

    private bool Has(int index) => (uint)index < (uint)assets.Length;
}
