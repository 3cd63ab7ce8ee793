using SDL;
using static SDL.SDL3;

namespace Engine.Backend;

/// <summary>
/// Lets the game be heard.
/// A thread of its own decodes, mixes and feeds the sound card; without one the game goes on silently, until there is.
/// </summary>
public sealed unsafe class SoundDevice : IDisposable
{
    /// <summary>Frames mixed ahead of what is heard: enough for a busy machine, too few for a late click.</summary>
    private const int Ahead = 4 * Mixer.Block;

    /// <summary>The same while no click can be waiting for its sound.</summary>
    private const int FarAhead = 20 * Mixer.Block;

    /// <summary>Milliseconds from one filling to the next, for either.</summary>
    private const int Pause = 5, LongPause = 100;

    /// <summary>
    /// Milliseconds from the first search for a sound card to the second, and from one to the next in the long run:
    /// some sound systems complain on the console each time.
    /// </summary>
    private const int SearchPause = 3000, LongestSearchPause = 60_000;

    /// <summary>Milliseconds of silence for which a muted game holds the card.</summary>
    private const int LongestSilence = 2000;

    private const int FrameSize = 2 * sizeof(float);

    private static volatile bool isCardGone;

    private readonly Mixer mixer = new();
    private readonly ManualResetEventSlim ended = new(false, spinCount: 0);
    private readonly Thread thread;

    /// <param name="file">Writes what would be heard to this file, as raw stereo floats, as fast as it can.</param>
    public SoundDevice(string? file = null)
    {
        Audio.Use(mixer);
        thread = new(() => Run(file)) { Name = "Sound", IsBackground = true };
        thread.Start();
    }

    /// <summary>
    /// A card has gone, perhaps with its whole sound system: that may have ended and begun anew, and SDL doesn't look
    /// for it again.
    /// </summary>
    internal static void LookAnew() => isCardGone = true;

    private static bool IsMuted => Audio.Music.Level == 0 && Audio.Sound.Level == 0 && Audio.Voice.Level == 0;

    public void Dispose()
    {
        ended.Set();
        thread.Join();
        ended.Dispose();
    }

    private void Run(string? file)
    {
        try
        {
            Serve(file);
        }
        catch (Exception fault) // whatever it is, it costs the sound and not the game
        {
            Log.Error($"The game goes on without sound: {fault}");
        }
        Audio.Use(null);
    }

    private void Serve(string? file)
    {
        if (file is not null) SDL_SetHint(SDL_HINT_AUDIO_DISK_OUTPUT_FILE, file);
        // PERF: the first picture goes first; a sound system takes a good part of the machine to wake up.
        else while (Clock.Frame < 2 && !ended.Wait(5)) { }
        SDL_AudioStream* stream;
        while ((stream = Search(file is null ? null : "disk")) != null)
        {
            Feed(stream);
            SDL_DestroyAudioStream(stream);
            End();
            // What is asked for once it isn't muted any more shall be heard.
            for (int asked = mixer.Asked; IsMuted && !ended.IsSet; asked = mixer.Asked)
            {
                mixer.Skip(asked);
                ended.Wait(LongPause);
            }
        }
    }

    /// <summary>None when the game ends first.</summary>
    private SDL_AudioStream* Search(string? driver)
    {
        SDL_AudioStream* stream = null;
        for (int pause = SearchPause;
            !ended.IsSet && (stream = Open(driver)) == null;
            pause = Math.Min(2 * pause, LongestSearchPause))
        {
            if (pause == SearchPause)
            {
                string advice = OperatingSystem.IsLinux()
                    ? " On Debian and Ubuntu \"sudo apt install pipewire-audio\" brings what it takes."
                    : "";
                Log.Warn($"The game stays silent until there is a sound card ({SDL_GetError()}).{advice}");
            }
            Alsa.ForgetSettings();
            ended.Wait(pause);
            mixer.Skip();
        }
        return stream;
    }

    private void Feed(SDL_AudioStream* stream)
    {
        Span<float> block = new float[Mixer.Block * 2];
        SoundFile[] effects = [.. Audio.Clips.Where(c => !c.IsMusic).SelectMany(c => c.Files)];
        int prepared = 0;
        long heard = Environment.TickCount64;
        // Some computers don't fall asleep while a program holds the card, be it only with silence.
        while (!ended.IsSet && !isCardGone && Environment.TickCount64 - heard < LongestSilence)
        {
            mixer.Unseen = Screen.Unseen;
            // PERF: waking up costs more than mixing, and the game spends most of its day put away.
            bool putAway = Screen.Unseen || !Audio.Sound.Enabled;
            while (SDL_GetAudioStreamQueued(stream) < (putAway ? FarAhead : Ahead) * FrameSize)
            {
                mixer.Mix(block);
                fixed (float* samples =
                    block) SDL_PutAudioStreamData(stream, (nint)samples, block.Length * sizeof(float));
            }
            // The effects are decoded bit by bit, so that none comes late when it is first heard.
            while (prepared < effects.Length && !effects[prepared].Prepare()) prepared++;
            if (!IsMuted) heard = Environment.TickCount64;
            ended.Wait(putAway ? LongPause : Pause);
        }
    }

    private static SDL_AudioStream* Open(string? driver)
    {
        if (driver is null) SDL_ResetHint(SDL_HINT_AUDIO_DRIVER);
        else SDL_SetHint(SDL_HINT_AUDIO_DRIVER, driver);
        isCardGone = false;
        if (!Begin()) return null;
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Mixer.Rate };
        SDL_AudioStream* stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, null, 0);
        if (stream == null) End();
        else SDL_ResumeAudioStreamDevice(stream);
        return stream;
    }

    private static bool Begin()
    {
        using Lock.Scope _ = SystemEvents.HoldBack();
        return SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    private static void End()
    {
        using Lock.Scope _ = SystemEvents.HoldBack();
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }
}
