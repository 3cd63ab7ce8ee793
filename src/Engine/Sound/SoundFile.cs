using NVorbis;

namespace Engine;

/// <summary>
/// One sound file. Short ones are decoded as far as they are played, and then kept; only the mixer's thread does so.
/// </summary>
internal sealed class SoundFile(string key, float gain)
{
    /// <summary>Decoded in one go; a small part of the time that it lasts.</summary>
    private const int Stretch = 8192;

    private VorbisReader? reader;
    private Half[] samples = [];
    private int known;
    private bool failed;

    public string Key => key;
    public float Gain => gain;

    private bool Done => failed || (reader is null && samples.Length > 0);

    /// <summary>Opens the file anew, to be streamed. Null, with a line in the log, when it can't be.</summary>
    /// <param name="from">The sample it is to begin at.</param>
    public VorbisReader? Open(int channels, long from = 0)
    {
        Stream? file = null;
        try
        {
            // PERF: read whole, each change of music would leave megabytes that are seldom collected.
            file = Content.Catalogue.OpenRead(key);
            long entry = OggPages.EntryBefore(file, from);
            VorbisReader opened = new(file) { ClipSamples = false };
            if (opened.Channels != channels)
                throw new InvalidDataException($"It has {opened.Channels} channels instead of {channels}.");
            if (entry > 0) opened.SeekTo(entry);
            Skip(opened, until: from);
            return opened;
        }
        catch (Exception fault) // a damaged file can fail anywhere in the decoder
        {
            file?.Dispose();
            Fail(fault);
            return null;
        }
    }

    /// <summary>Decodes a stretch ahead of need; false when there is nothing left to do.</summary>
    public bool Prepare()
    {
        if (Done) return false;
        Decode(known + 1);
        return true;
    }

    /// <summary>
    /// The next samples of one channel from the given place, as many as are wanted; fewer at the end.
    /// </summary>
    public ReadOnlySpan<Half> Read(int from, int count)
    {
        if (!Done && from + count > known) Decode(from + count);
        return from >= known ? default : samples.AsSpan(from, Math.Min(count, known - from));
    }

    private static void Skip(VorbisReader opened, long until)
    {
        Span<float> skipped = stackalloc float[Stretch];
        int got = 1;
        while (got > 0 && opened.SamplePosition < until)
        {
            int left = (int)Math.Min(Stretch / opened.Channels, until - opened.SamplePosition);
            got = opened.ReadSamples(skipped[..(left * opened.Channels)]);
        }
    }

    private void Decode(int until)
    {
        if (samples.Length == 0)
        {
            reader = Open(channels: 1);
            if (reader is null) return;
            samples = new Half[Math.Max(1, reader.TotalSamples)];
        }
        try
        {
            while (reader is not null && known < until) DecodeStretch(reader);
        }
        catch (Exception fault)
        {
            Fail(fault);
        }
    }

    private void DecodeStretch(VorbisReader from)
    {
        Span<float> decoded = stackalloc float[Stretch];
        int wanted = Math.Min(Stretch, samples.Length - known);
        int got = wanted > 0 ? from.ReadSamples(decoded[..wanted]) : 0;
        foreach (float sample in decoded[..got]) samples[known++] = (Half)sample;
        if (got > 0) return;
        from.Dispose();
        reader = null;
    }

    private void Fail(Exception fault)
    {
        failed = true;
        Log.Error($"The sound \"{key}\" can't be played: {fault.Message}");
    }
}
