using System.Runtime.InteropServices;
using Engine.Backend;

namespace Engine.Tests.Sound;

public sealed class SoundDeviceTests : SceneTest
{
    [Fact]
    public void What_is_played_reaches_the_sound_card()
    {
        string file = Path.GetTempFileName();
        using (new SoundDevice(file))
        {
            Audio.Play("press");
            Assert.True(SpinWait.SpinUntil(() => Loudest(file) > .2f, TimeSpan.FromSeconds(30)));
        }
        File.Delete(file);
    }

    private static float Loudest(string file)
    {
        using FileStream heard = new(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        var bytes = new byte[heard.Length / sizeof(float) * sizeof(float)];
        heard.ReadExactly(bytes);
        return MemoryMarshal.Cast<byte, float>(bytes).ToArray().DefaultIfEmpty().Max();
    }
}
