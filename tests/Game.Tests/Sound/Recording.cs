/*
 * Mixes the game's sound along with its frames and writes it as a WAV file. The constructor leaves
 * room for the header and hooks Follow to the frames, where it counts effects and music and mixes
 * until the file has caught up with the clock. Dispose writes the header last, because only then
 * is the length known.
 */
using System.Runtime.InteropServices;
using Engine;

namespace Game.Tests.Sound;

/// <summary>Writes what a stepped game lets be heard to a sound file, and counts its effects.</summary>
internal sealed class Recording : IDisposable
{
    /// <summary>
    /// Format 3 means floating point in a WAV header. A frame holds one float for each of 2
    /// channels, so 8 bytes.
    /// </summary>
    private const int HeadLength = 44, FloatFormat = 3, Channels = 2, FrameSize = Channels * sizeof(float);

    private readonly Mixer mixer = new();
    private readonly float[] block = new float[Mixer.Block * Channels];
    private readonly FileStream file;
    private readonly Dictionary<SoundClip, (double Started, int Times)> effects = [];
    private readonly List<string> pieces = [];
    private long mixed;
    private double played;

    public Recording(string path)
    {
        file = File.Create(path);
        file.Position = HeadLength;
        Audio.Use(mixer);
        SceneLoop.Current.FrameHook += _ => Follow();
    }

    public double Seconds => (double)mixed / Mixer.Rate;

    /// <summary>The pieces and arrangements of music that were heard, in their order.</summary>
    public IReadOnlyList<string> Pieces => pieces;

    /// <summary>How often each effect was heard, the most frequent first.</summary>
    public IEnumerable<(SoundClip Effect, int Times)> Effects =>
        effects.Select(effect => (effect.Key, effect.Value.Times)).OrderByDescending(effect => effect.Times);

    public void Dispose()
    {
        Audio.Use(null);
        int length = (int)(mixed * FrameSize);
        file.Position = 0;
        using BinaryWriter head = new(file);
        head.Write("RIFF"u8);
        // This size leaves out the first 8 bytes of the file, so it is 36 plus the sound.
        head.Write(HeadLength - 8 + length);
        head.Write("WAVEfmt "u8);
        head.Write(16);
        head.Write((short)FloatFormat);
        head.Write((short)Channels);
        head.Write(Mixer.Rate);
        head.Write(Mixer.Rate * FrameSize);
        head.Write((short)FrameSize);
        head.Write((short)(8 * sizeof(float)));
        head.Write("data"u8);
        head.Write(length);
    }

    private void Follow()
    {
        Count();
        // Mixes whole blocks only, so the file may run ahead of the clock by less than one block.
        for (played += Clock.UnscaledDelta; Seconds < played; mixed += Mixer.Block)
        {
            mixer.Mix(block);
            file.Write(MemoryMarshal.AsBytes<float>(block));
        }
    }

    private void Count()
    {
        foreach (SoundClip clip in Audio.Clips)
        {
            (double started, int times) = effects.GetValueOrDefault(clip, (double.NegativeInfinity, 0));
            // A later start than the one noted is a new hearing; two starts within one frame count
            // once.
            if (clip.Started > started) effects[clip] = (clip.Started, times + 1);
        }
        string? piece = mixer.Sounding.LastOrDefault(key => key.StartsWith("sound/music_", StringComparison.Ordinal));
        // Added only on a change, so A, B, A gives three entries.
        if (piece is not null && pieces.LastOrDefault() != piece) pieces.Add(piece);
    }
}
