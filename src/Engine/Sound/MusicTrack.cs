using NVorbis;

namespace Engine;

/// <summary>
/// A piece of music on its way: decoded as it is heard, from its end back to its beginning, louder or
/// softer as it comes or goes.
/// </summary>
internal sealed class MusicTrack : IDisposable
{
    private readonly VorbisReader reader;
    private readonly (long First, long End) loop;

    private MusicTrack(AudioSource source, SoundClip clip, VorbisReader reader) =>
        (Source, Clip, this.reader, loop) = (source, clip, reader, clip.Loop!.Value);

    public AudioSource Source { get; }
    public SoundClip Clip { get; }
    public float Gain => Clip.Files[0].Gain;

    /// <summary>How far it has faded in, from 0 to 1.</summary>
    public float Fade { get; set; }

    public bool Leaving { get; set; }

    /// <summary>Opens a piece. One with the same bars as that before it goes on at the same place.</summary>
    public static MusicTrack? Open(AudioSource source, SoundClip clip, MusicTrack? before)
    {
        if (clip.Files[0].Open() is not { } reader) return null;
        if (reader.Channels != 2)
        {
            Log.Error($"The music \"{clip}\" has {reader.Channels} channels instead of 2.");
            reader.Dispose();
            return null;
        }
        if (before?.Clip.Loop == clip.Loop) reader.SeekTo(before!.reader.SamplePosition);
        return new(source, clip, reader);
    }

    public void Read(Span<float> stereo)
    {
        bool turned = false;
        while (stereo.Length > 0)
        {
            int wanted = (int)Math.Min(stereo.Length, (loop.End - reader.SamplePosition) * 2);
            int got = wanted > 0 ? reader.ReadSamples(stereo[..wanted]) : 0;
            if (got == 0)
            {
                // A piece without a single sample must not keep the mixer for ever.
                if (turned) break;
                reader.SeekTo(loop.First);
            }
            turned = got == 0;
            stereo = stereo[got..];
        }
        stereo.Clear();
    }

    public void Dispose() => reader.Dispose();
}
