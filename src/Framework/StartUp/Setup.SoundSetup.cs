using Engine;

namespace Brix;

public sealed partial class Setup
{
    /// <summary>One sound channel, with what the player set for it.</summary>
    public sealed class SoundSetup
    {
        private readonly string key;
        private readonly IAudioSource audioSource;

        internal SoundSetup(string key, IAudioSource audioSource)
        {
            this.key = key;
            this.audioSource = audioSource;
            audioSource.Mute = Mute;
            audioSource.Volume = Volume;
        }

        public IAudioSource Source => audioSource;

        public bool Mute
        {
            get => Preferences.Int(key + "/Mute") == 1;
            set
            {
                Preferences.Set(key + "/Mute", value ? 1 : 0);
                audioSource.Mute = value;
            }
        }

        public float Volume
        {
            get => Preferences.Float(key + "/Volume", 1);
            set
            {
                Preferences.Set(key + "/Volume", value);
                audioSource.Volume = value;
            }
        }
    }

    /// <summary>None until a scene has brought its sound sources.</summary>
    public SoundSetup? Music { get; private set; }
    public SoundSetup? Sound { get; private set; }

    public void InitalizeSound(IAudioSource musicSource, IAudioSource soundSource)
    {
        Music = new("Setup/Music", musicSource);
        Sound = new("Setup/Sound", soundSource);
    }
}
