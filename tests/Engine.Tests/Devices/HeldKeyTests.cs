/*
 * Checks that HeldKey tells a repeated key from a new press by the time since the last one.
 */
using Engine.Backend;

namespace Engine.Tests.Devices;

public class HeldKeyTests
{
    [Fact]
    public void AKeyIsHeldOnlyWhileItComesAgainSoonAndNothingIsTypedInBetween()
    {
        var held = new HeldKey();
        bool Press(Key key, double seconds) => held.Press(key, TimeSpan.FromSeconds(seconds));

        Assert.Equal((false, true, true), (Press(Key.Enter, 0), Press(Key.Enter, .66), Press(Key.Enter, .7)));
        // After 2.3 seconds Enter is new, and A in between makes it new again.
        Assert.Equal((false, false, false), (Press(Key.Enter, 3), Press(Key.A, 3.1), Press(Key.Enter, 3.2)));
        held.Interrupt();
        Assert.False(Press(Key.Enter, 3.5));
    }
}
