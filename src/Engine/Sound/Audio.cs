using System.Text.Json;

namespace Engine;

/// <summary>All that the game lets be heard: its sounds by key, and the three channels that they play on.</summary>
public static class Audio
{
    private static readonly HashSet<string> missing = [];
    private static Lazy<Dictionary<string, SoundClip>> clips = Unread();

    public static AudioSource Music { get; private set; } = new();
    public static AudioSource Sound { get; private set; } = new();

    /// <summary>Follows all that is set for <see cref="Sound"/>.</summary>
    public static AudioSource Voice { get; private set; } = new() { Leader = Sound };

    /// <summary>
    /// Counts the effects that aren't the fight's, announced ones too. One tap has one sound: a control that lets
    /// others be heard keeps quiet itself.
    /// </summary>
    public static int Answers { get; private set; }

    /// <summary>The frame in which the latest of them was played.</summary>
    public static long Answered { get; private set; }

    /// <summary>None while nothing can be heard.</summary>
    internal static Mixer? Mixer { get; private set; }

    /// <summary>All sounds of the content.</summary>
    internal static IEnumerable<SoundClip> Clips => clips.Value.Values;

    /// <summary>
    /// Begins to read the list of sounds on another thread, so that the first sound needn't wait for it.
    /// </summary>
    public static void ReadAhead()
    {
        Catalogue content = Content.Catalogue;
        clips = new(() => Read(content));
        Task.Run(() => clips.Value);
    }

    public static bool Has(string key) => clips.Value.ContainsKey(key);

    /// <summary>A sound, as "press". One that is missing is logged once, and is silence.</summary>
    public static SoundClip? Find(string key)
    {
        if (clips.Value.TryGetValue(key, out SoundClip? clip)) return clip;
        if (missing.Add(key)) Log.Error($"There is no sound \"{key}\" in the content.");
        return null;
    }

    /// <summary>Plays an effect once. Nothing happens if it has only just begun.</summary>
    /// <param name="step">The step of a sound that is a ladder, from 1.</param>
    public static void Play(string key, int step = 1)
    {
        if (Mixer is null || Find(key) is not { } clip) return;
        if (clip.Group == SoundGroup.None)
        {
            Answers++;
            Answered = Clock.Frame;
        }
        Sound.PlayOnce(clip, step);
    }

    /// <summary>Something will answer in the next frame.</summary>
    public static void Announce() => Answers++;

    /// <summary>Goes over to a piece of music, unless it is the one that plays.</summary>
    public static void PlayMusic(string key)
    {
        if (Music.Clip?.Key == key) return;
        Music.Clip = Find(key);
        Music.Play();
    }

    /// <summary>Lets a mixer take over, or nothing be heard any more.</summary>
    internal static void Use(Mixer? mixer)
    {
        Mixer = mixer;
        if (mixer is null) return;
        Music.Resume();
        Sound.Resume();
        Voice.Resume();
    }

    internal static void Reset()
    {
        Answers = 0;
        Answered = 0;
        Mixer = null;
        clips = Unread();
        missing.Clear();
        Music = new();
        Sound = new();
        Voice = new() { Leader = Sound };
    }

    private static Lazy<Dictionary<string, SoundClip>> Unread() => new(() => Read(Content.Catalogue));

    private static Dictionary<string, SoundClip> Read(Catalogue content) => content.Read("sound/sounds", root =>
        root.GetProperty("sounds").EnumerateArray().GroupBy(s => s.GetProperty("key").GetString()!).ToDictionary(
            s => s.Key, s => ReadClip(s.Key, [.. s]))) ?? [];

    private static SoundClip ReadClip(string key, JsonElement[] files)
    {
        JsonElement first = files[0], loop = first.GetProperty("loop");
        return new(key, [.. files.OrderBy(f => f.Number("step"))
            .Select(f => new SoundFile("sound/" + Path.ChangeExtension(f.Text("file"), null), f.Number("gain", 1)))])
        {
            Gap = first.Number("gap"),
            Loop = loop.ValueKind == JsonValueKind.Array ? (loop[0].GetInt64(), loop[1].GetInt64()) : null,
            Group = first.Text("group") switch
            {
                "hit" => SoundGroup.Hit,
                "battle" => SoundGroup.Battle,
                _ => SoundGroup.None,
            },
            Great = first.Flag("great"),
            Ladder = first.TryGetProperty("step", out _),
        };
    }
}
