using Engine;

namespace Brix;

/// <summary>Shows the subtitle that a timeline asks for, and lets its voice be heard once.</summary>
public sealed class Subtitles : Component
{
    private SequenceVoice? sequenceVoice;

    /// <summary>Shown between subtitles.</summary>
    public string DefaultText { get; set; } = "";
    public SubtitlesAsset SubtitlesSource { get; set; } = new();
    public IAudioSource audioSource { get; set; } = Audio.Voice;

    /// <summary>Raised with the text to show.</summary>
    public SceneEvent<string> Text { get; } = new();

    public void OnText(int index)
    {
        sequenceVoice?.Play(index);
        Text.Raise(SubtitlesSource.Subtitles(index));
    }

    public void OnDefault() => Text.Raise(DefaultText);

    protected override void OnEnabled() =>
        sequenceVoice = new(audioSource, SubtitlesSource.LoadTable()?.List("Voice", true));

    protected override void OnDisabled()
    {
        SubtitlesSource.Release();
        sequenceVoice?.Release();
        sequenceVoice = null;
    }
}
