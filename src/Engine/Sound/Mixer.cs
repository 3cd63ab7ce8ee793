using System.Collections.Concurrent;

namespace Engine;

/// <summary>
/// Mixes all that sounds, block by block. The game's thread only leaves requests; whoever calls <see cref="Mix"/>,
/// always the same thread, decodes and mixes, so that neither waits for the other.
/// </summary>
internal sealed class Mixer
{
    public const int Rate = 44100;

    /// <summary>Frames of a left and a right sample each.</summary>
    public const int Block = 512;

    private const int MostVoices = 32, MostInBattle = 8;

    /// <summary>The music's 6 dB less under great moments, and the seconds that it takes to get there.</summary>
    private const float SteppedBack = .5f, StepTime = .12f;

    /// <summary>Its 10 dB less while nobody looks at the game.</summary>
    private const float FarAway = .316f;

    private const float FadeTime = 1;

    /// <summary>3 dB less of everything, so that much at once has room.</summary>
    private const float Headroom = .708f;

    /// <summary>From the one on, peaks are rounded off; they never reach the other.</summary>
    private const float Knee = .55f, Ceiling = .8f;

    private readonly ConcurrentQueue<Request> requests = [];
    private readonly List<Voice> voices = new(MostVoices);
    private readonly List<MusicTrack> tracks = [];
    private readonly float[] music = new float[Block * 2];
    private float musicLevel = 1;

    /// <summary>A sound to start, or without one, the end of what the source repeats.</summary>
    private readonly record struct Request(AudioSource Source, SoundClip? Clip, SoundFile? File, bool Repeats);

    private record struct Voice(AudioSource Source, SoundClip Clip, SoundFile File, bool Repeats)
    {
        public int At;
        public bool Ending;
    }

    /// <summary>The files that sound, music first.</summary>
    public IEnumerable<string> Sounding => [.. tracks.Select(t => t.File.Key), .. voices.Select(v => v.File.Key)];

    /// <summary>How many requests wait.</summary>
    public int Asked => requests.Count;

    /// <summary>Nobody looks at the game: only its music is heard, from far away.</summary>
    public bool Unseen { get; set; }

    public void PlayOnce(AudioSource source, SoundClip clip, SoundFile file) =>
        requests.Enqueue(new(source, clip, file, false));

    public void Repeat(AudioSource source, SoundClip clip, SoundFile file) =>
        requests.Enqueue(new(source, clip, file, true));

    public void Stop(AudioSource source) => requests.Enqueue(new(source, null, null, false));

    /// <summary>Fills a block with what is to be heard next.</summary>
    public void Mix(Span<float> stereo)
    {
        while (requests.TryDequeue(out Request request)) Take(request);
        stereo.Clear();
        MixMusic(stereo);
        MixVoices(stereo);
        Settle(Audio.Music);
        Settle(Audio.Sound);
        Settle(Audio.Voice);
        Limit(stereo);
    }

    /// <summary>Takes what was asked for while nothing could be heard. Only the music is still wanted then.</summary>
    public void Skip(int most = int.MaxValue)
    {
        voices.RemoveAll(voice => !voice.Repeats);
        while (most-- > 0 && requests.TryDequeue(out Request request))
            if (request.Clip is null || request.Repeats) Take(request);
    }

    private static void Settle(AudioSource source) => source.Heard = source.Level;

    private static void Limit(Span<float> stereo)
    {
        foreach (ref float sample in stereo)
        {
            sample *= Headroom;
            float over = MathF.Abs(sample) - Knee;
            if (over > 0)
                sample = MathF.CopySign(Knee + (Ceiling - Knee) * MathF.Tanh(over / (Ceiling - Knee)), sample);
        }
    }

    private void Take(in Request request)
    {
        if (request.Clip is not { } clip) StopRepeating(request.Source);
        else if (request.Repeats && clip.IsMusic) GoOver(request.Source, clip);
        else if (Unseen) return;
        else
        {
            if (request.Repeats) StopRepeating(request.Source);
            MakeRoom(clip.Group);
            voices.Add(new(request.Source, clip, request.File!, request.Repeats));
        }
    }

    private void StopRepeating(AudioSource source)
    {
        foreach (MusicTrack track in tracks) track.Leaving |= track.Source == source;
        for (int i = 0; i < voices.Count; i++)
        {
            if (voices[i].Repeats && voices[i].Source == source) End(i);
        }
    }

    private void GoOver(AudioSource source, SoundClip clip)
    {
        MusicTrack? before = tracks.FindLast(t => t.Source == source),
            same = tracks.Find(t => t.Source == source && t.Clip == clip);
        StopRepeating(source);
        if (same is null)
        {
            same = MusicTrack.Open(source, clip, before);
            if (same is null) return;
            tracks.Add(same);
        }
        same.Leaving = false;
    }

    /// <summary>In a battle the oldest hit goes first, then the oldest of all.</summary>
    private void MakeRoom(SoundGroup group)
    {
        if (voices.Count == MostVoices) voices.RemoveAt(0);
        if (group == SoundGroup.None) return;
        int battle = 0, oldest = -1, oldestHit = -1;
        for (int i = voices.Count - 1; i >= 0; i--)
        {
            if (voices[i].Ending || voices[i].Clip.Group == SoundGroup.None) continue;
            battle++;
            oldest = i;
            if (voices[i].Clip.Group == SoundGroup.Hit) oldestHit = i;
        }
        if (battle >= MostInBattle) End(oldestHit >= 0 ? oldestHit : oldest);
    }

    private void End(int voice) => voices[voice] = voices[voice] with { Ending = true };

    private void MixMusic(Span<float> stereo)
    {
        bool stepBack = false;
        foreach (Voice voice in voices) stepBack |= voice.Clip.Great && voice.Source.Level > 0;
        float before = musicLevel, step = Block / (Rate * StepTime) * (1 - SteppedBack);
        float wanted = (stepBack ? SteppedBack : 1) * (Unseen ? FarAway : 1);
        musicLevel = Math.Clamp(wanted, before - step, before + step);

        for (int i = tracks.Count - 1; i >= 0; i--)
        {
            MusicTrack track = tracks[i];
            float fade = track.Fade, change = (float)Block / Rate / FadeTime;
            track.Fade = track.Leaving ? MathF.Max(0, fade - change) : MathF.Min(1, fade + change);
            track.Read(music);
            float gain = track.File.Gain;
            Add(stereo, music, gain * fade * before * track.Source.Heard,
                gain * track.Fade * musicLevel * track.Source.Level);
            if (!track.Leaving || track.Fade > 0) continue;
            track.Dispose();
            tracks.RemoveAt(i);
        }
    }

    private void MixVoices(Span<float> stereo)
    {
        for (int i = voices.Count - 1; i >= 0; i--)
        {
            Voice voice = voices[i];
            ReadOnlySpan<Half> samples = voice.File.Read(voice.At, Block);
            float from = voice.File.Gain * (voice.At == 0 ? voice.Source.Level : voice.Source.Heard);
            AddMono(stereo, samples, from, voice.Ending ? 0 : voice.File.Gain * voice.Source.Level);
            voice.At += samples.Length;
            if (samples.Length < Block && voice.Repeats && voice.At > 0) voice.At = 0;
            else if (samples.Length < Block) voice.Ending = true;
            voices[i] = voice;
            if (voice.Ending) voices.RemoveAt(i);
        }
    }

    /// <summary>Adds while the gain goes evenly from one value to another: a jump would click.</summary>
    private static void Add(Span<float> to, ReadOnlySpan<float> stereo, float from, float until)
    {
        float gain = from, step = (until - from) / Block;
        for (int i = 0; i < stereo.Length; i += 2, gain += step)
        {
            to[i] += stereo[i] * gain;
            to[i + 1] += stereo[i + 1] * gain;
        }
    }

    private static void AddMono(Span<float> to, ReadOnlySpan<Half> samples, float from, float until)
    {
        float gain = from, step = (until - from) / Block;
        for (int i = 0; i < samples.Length; i++, gain += step)
        {
            float sample = (float)samples[i] * gain;
            to[2 * i] += sample;
            to[2 * i + 1] += sample;
        }
    }
}
