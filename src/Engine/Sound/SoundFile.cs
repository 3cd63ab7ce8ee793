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
    public VorbisReader? Open()
    {
        Stream? file = null;
        try
        {
            // PERF: read whole, each change of music would leave megabytes that are seldom collected.
            return new(file = Content.Catalogue.OpenRead(key)) { ClipSamples = false };
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException
            or ArgumentException or InvalidDataException or InvalidOperationException)
        {
            file?.Dispose();
            failed = true;
            Log.Error($"The sound \"{key}\" can't be played: {fault.Message}");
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

    private void Decode(int until)
    {
        if (samples.Length == 0)
        {
            reader = Open();
            if (reader is null) return;
            if (reader.Channels != 1)
            {
                failed = true;
                Log.Error($"The sound \"{key}\" has {reader.Channels} channels; only music may have more than one.");
                reader.Dispose();
                reader = null;
                return;
            }
            samples = new Half[Math.Max(1, reader.TotalSamples)];
        }
        Span<float> decoded = stackalloc float[Stretch];
        while (reader is not null && known < until)
        {
            int wanted = Math.Min(Stretch, samples.Length - known);
            int got = wanted > 0 ? reader.ReadSamples(decoded[..wanted]) : 0;
            foreach (float sample in decoded[..got]) samples[known++] = (Half)sample;
            if (got > 0) continue;
            reader.Dispose();
            reader = null;
        }
    }
}
