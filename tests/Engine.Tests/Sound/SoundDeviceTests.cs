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
            Assert.True(SpinWait.SpinUntil(() => new FileInfo(file).Length > 100_000, TimeSpan.FromSeconds(20)));
        }
        ReadOnlySpan<float> heard = MemoryMarshal.Cast<byte, float>(File.ReadAllBytes(file));
        Assert.InRange(heard.ToArray().Max(), .2f, 1);
        File.Delete(file);
    }
}
