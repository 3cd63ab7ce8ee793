/*
 * Runs a SoundDevice that plays into a file, and listens by reading that file back as floats.
 * Sound may arrive well after the call that asked for it, so the checks poll for up to thirty
 * seconds instead of looking once. Each test starts the device, drives Audio, and judges by the
 * loudest sample in the file, by what the mixer holds, or by whether SDL's audio subsystem is up.
 */
using System.Runtime.InteropServices;
using Engine.Backend;
using SDL;

namespace Engine.Tests.Sound;

public sealed class SoundDeviceTests : SceneTest
{
    /// <summary>
    /// Counted in floats, two for each step of the rate; dividing first keeps the number even.
    /// </summary>
    private const int TenthOfASecond = Mixer.Rate / 10 * 2;

    [Fact]
    public void What_is_played_reaches_the_sound_card_and_the_one_after_it()
    {
        string file = Path.GetTempFileName();
        using (new SoundDevice(file))
        {
            Audio.Play("press");
            Assert.True(SpinWait.SpinUntil(() => Loudest(file) > .2f, TimeSpan.FromSeconds(30)));
            // Silence is looked for in the last tenth of a second, since the loud samples stay in
            // the file before it.
            Assert.True(SpinWait.SpinUntil(() => Loudest(file, TenthOfASecond) == 0, TimeSpan.FromSeconds(30)));
            // The next one begins the file anew.
            SoundDevice.LookAnew();
            // Without this wait the samples of the first sound could satisfy the check on the
            // second.
            Assert.True(SpinWait.SpinUntil(() => Loudest(file) == 0, TimeSpan.FromSeconds(30)));
            Audio.Play("reveal_high");
            Assert.True(SpinWait.SpinUntil(() => Loudest(file) > .05f, TimeSpan.FromSeconds(30)));
        }
        File.Delete(file);
    }

    [Fact]
    public void A_muted_game_gives_the_sound_card_back_until_it_is_heard_again()
    {
        string file = Path.GetTempFileName();
        Audio.Music.Volume = Audio.Sound.Volume = 0;
        using (new SoundDevice(file))
        {
            // The card must be seen held first, or the next wait could pass before the device had
            // opened it.
            Assert.True(SpinWait.SpinUntil(() => HoldsCard(), TimeSpan.FromSeconds(30)));
            Assert.True(SpinWait.SpinUntil(() => !HoldsCard(), TimeSpan.FromSeconds(30)));
            Audio.Sound.Volume = 1;
            Audio.Play("toggle");
            Assert.True(SpinWait.SpinUntil(() => Loudest(file) > .05f, TimeSpan.FromSeconds(30)));
        }
        File.Delete(file);
    }

    [Fact]
    public void A_sound_card_that_comes_later_plays_the_music_but_not_what_was_missed()
    {
        // The folder "later" does not exist yet, so no file can be opened there until the test
        // creates it.
        string file = Path.Combine(NewFolder(), "later", "heard");
        using (new SoundDevice(file))
        {
            Audio.PlayMusic("music_menu");
            Audio.Play("reveal_high");
            string[] told = [];
            // The poll keeps the log it took, so that the assertion sees the very lines that ended
            // the wait.
            Assert.True(SpinWait.SpinUntil(() => (told = TakeLog()).Length > 0, TimeSpan.FromSeconds(30)));
            Assert.StartsWith("The game stays silent until there is a sound card", Assert.Single(told));

            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            Assert.True(SpinWait.SpinUntil(() => File.Exists(file) && Loudest(file) > .02f, TimeSpan.FromSeconds(30)));
            Assert.Equal(["sound/music_menu"], Audio.Mixer!.Sounding);
        }
    }

    private static bool HoldsCard() => SDL3.SDL_WasInit(SDL_InitFlags.SDL_INIT_AUDIO) != 0;

    private static float Loudest(string file, int last = int.MaxValue)
    {
        using FileStream heard = new(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        // Rounded down to whole floats, as the writer may be in the middle of one: 10 bytes become
        // 8.
        var bytes = new byte[heard.Length / sizeof(float) * sizeof(float)];
        // It may begin anew meanwhile.
        int length = heard.ReadAtLeast(bytes, bytes.Length, throwOnEndOfStream: false);
        // An empty file counts as silence; Max alone would throw on it.
        return MemoryMarshal.Cast<byte, float>(bytes.AsSpan(0, length)).ToArray().TakeLast(last).DefaultIfEmpty().Max();
    }
}
