using Engine;

namespace Brix;

/// <summary>Hands the scene's two sound sources to the settings, and gives scenes short ways to them.</summary>
public class SetupBehaviour : Component
{
    public IAudioSource? MusicSource { get; set; }
    public IAudioSource? SoundSource { get; set; }

    public static string CurrentLanguage { get => Settings.CurrentISO; set => Settings.CurrentISO = value; }
    public static bool MuteMusic { get => Channel(Settings.Music).Mute; set => Channel(Settings.Music).Mute = value; }
    public static bool MuteSound { get => Channel(Settings.Sound).Mute; set => Channel(Settings.Sound).Mute = value; }

    protected override void OnCreated()
    {
        if (MusicSource is null || SoundSource is null)
            throw new InvalidOperationException($"{this} needs both of its sound sources. Set them where it is added.");
        Settings.InitalizeSound(MusicSource, SoundSource);
    }

    private static Setup Settings => Setup.Instance
        ?? throw new InvalidOperationException("There are no settings yet: put a Setup into the start-up list.");

    private static Setup.SoundSetup Channel(Setup.SoundSetup? channel) =>
        channel
            ?? throw new InvalidOperationException(
                "There is no sound yet: a scene needs a SetupBehaviour with its two sources first.");
}
